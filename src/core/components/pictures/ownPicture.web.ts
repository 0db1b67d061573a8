import type { ImageSourcePropType } from 'react-native';

import { windowSize } from '@/platform/windowSize';

/**
 * Returns a bundled picture in the density of the screen. In browsers, the bundler's import only gives the URL of the
 * single-density file, so this function switches to the "@3x" file that exists beside every PNG of the
 * screens.
 */
export function ownPicture(source: ImageSourcePropType): ImageSourcePropType {
  if (windowSize.pixelRatio <= 1 || typeof source !== 'object' || !('uri' in source) || !source.uri) return source;
  const { uri, width, height } = source;
  return { uri: uri.replace(/(?<!@3x)\.png(?=$|\?)/, '@3x.png'), width, height };
}
