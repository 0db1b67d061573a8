import { Text } from 'react-native';

import type { FittingTextProps } from './fittingTextProps';

/** One line that becomes smaller where it would be cut off. */
export const FittingText = (props: FittingTextProps) => (
  <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6} {...props} />
);
