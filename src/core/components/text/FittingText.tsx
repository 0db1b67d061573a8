import { Text } from 'react-native';

import type { FittingTextProps } from './fittingTextProps';

/**
 * A single line of text that shrinks instead of being cut off. React Native 0.86 ignores `minimumFontScale`, so very long
 * texts become tiny: https://github.com/facebook/react-native/issues/50248
 */
export const FittingText = (props: FittingTextProps) => (
  <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6} {...props} />
);
