import type { ImageSourcePropType } from 'react-native';

/** Returns the picture unchanged: phones choose the file for their screen's density themselves. */
export function bundledPicture(source: ImageSourcePropType): ImageSourcePropType {
  return source;
}
