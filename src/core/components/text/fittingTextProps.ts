import type { TextProps } from 'react-native';

export type FittingTextProps = Pick<TextProps, 'style' | 'maxFontSizeMultiplier'> & { children: string };
