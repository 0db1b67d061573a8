import type { TextStyle, ViewStyle } from 'react-native';

import { CMS_COLORS, COLORS } from '@/constants/colors';

// What the editors' choices mean. Content comes from outside: any other value counts as none.

type Choice = string | null | undefined;

export const horizontalAlignment = (alignment: Choice): ViewStyle => ({
  alignItems: alignment === 'Left' ? 'flex-start' : alignment === 'Right' ? 'flex-end' : 'center',
});

export const horizontalTextAlignment = (alignment: Choice): TextStyle => ({
  textAlign: alignment === 'Left' ? 'left' : alignment === 'Right' ? 'right' : 'center',
});

export const textColor = (isDark: boolean): TextStyle => ({ color: isDark ? COLORS.BLACK : COLORS.WHITE });

/** Stands in for a picture that is still on its way, so that the letters on it can be read already. */
export const pictureGround = (isDark: boolean): ViewStyle => ({
  backgroundColor: isDark ? COLORS.GALLERY : COLORS.DIM_GRAY,
});

export const isDark = (color: Choice) => color === CMS_COLORS.DARK;
export const isLight = (color: Choice) => color === CMS_COLORS.LIGHT;
