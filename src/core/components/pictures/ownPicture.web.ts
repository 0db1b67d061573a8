import type { ImageSourcePropType } from 'react-native';

import { windowSize } from '@/platform/windowSize';

/**
 * A picture of the app in the density of the screen. The bundler's import gives a browser the address
 * of the single density only; every PNG of the app has a triple one beside it.
 */
export function ownPicture(source: ImageSourcePropType): ImageSourcePropType {
  if (windowSize.pixelRatio <= 1 || typeof source !== 'object' || !('uri' in source) || !source.uri) return source;
  const { uri, width, height } = source;
  return { uri: uri.replace(/(?<!@3x)\.png(?=$|\?)/, '@3x.png'), width, height };
}
