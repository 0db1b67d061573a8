import { Dimensions, PixelRatio } from 'react-native';

const { width, height } = Dimensions.get('window');

/** Read once: the app is made for portrait, and its measures are worked out when it loads. */
export const windowSize = {
  width,
  height,
  pixelRatio: PixelRatio.get(),
  fontScale: PixelRatio.getFontScale(),
};
