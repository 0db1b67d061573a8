import type { ImageSourcePropType } from 'react-native';

/** Returns a bundled picture in the density of the screen. Phones choose the right file themselves. */
export function ownPicture(source: ImageSourcePropType): ImageSourcePropType {
  return source;
}
