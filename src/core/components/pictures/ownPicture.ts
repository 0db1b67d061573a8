import type { ImageSourcePropType } from 'react-native';

/** A picture of the app in the density of the screen: phones choose it themselves. */
export function ownPicture(source: ImageSourcePropType): ImageSourcePropType {
  return source;
}
