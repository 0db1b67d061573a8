import type { TextProps } from 'react-native';

export type FittingTextProps = Pick<TextProps, 'style' | 'role' | 'aria-selected' | 'maxFontSizeMultiplier'> & {
  children: string;
};
