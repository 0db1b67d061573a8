import type { Ref } from 'react';
import type { Text, TextProps } from 'react-native';

export type FittingTextProps = Pick<TextProps, 'style' | 'role' | 'accessible' | 'maxFontSizeMultiplier'> & {
  children: string;
  ref?: Ref<Text>;
};
