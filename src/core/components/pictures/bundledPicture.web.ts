import type { ImageSourcePropType } from 'react-native';

import { windowSize } from '@/platform/windowSize';

/**
 * Returns a bundled picture, or its "@3x" version on high-density screens. In browsers, importing a picture only gives
 * the URL of its single-density file. Each PNG that the app shows must have an "@3x" file beside it.
 */
export function bundledPicture(source: ImageSourcePropType): ImageSourcePropType {
  if (windowSize.pixelRatio <= 1 || typeof source !== 'object' || !('uri' in source) || !source.uri) return source;
  const { uri, width, height } = source;
  return { uri: uri.replace(/(?<!@3x)\.png(?=$|\?)/, '@3x.png'), width, height };
}
