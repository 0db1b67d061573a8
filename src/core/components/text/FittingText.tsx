import { Text } from 'react-native';

import type { FittingTextProps } from './fittingTextProps';

/** A single line of text that shrinks instead of being cut off. */
export const FittingText = (props: FittingTextProps) => (
  <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6} {...props} />
);
