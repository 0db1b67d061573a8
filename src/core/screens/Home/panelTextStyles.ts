import type { TextStyle, ViewStyle } from 'react-native';

import { CMS_COLORS, COLORS } from '@/constants/colors';

// Maps the editors' choices to styles. Unknown values from the backend are ignored.

type Choice = string | null | undefined;

export const horizontalAlignment = (alignment: Choice): ViewStyle => ({
  alignItems: alignment === 'Left' ? 'flex-start' : alignment === 'Right' ? 'flex-end' : 'center',
});

export const horizontalTextAlignment = (alignment: Choice): TextStyle => ({
  textAlign: alignment === 'Left' ? 'left' : alignment === 'Right' ? 'right' : 'center',
});

export const textColor = (isDark: boolean): TextStyle => ({ color: isDark ? COLORS.BLACK : COLORS.WHITE });

/** Background until the picture has loaded, chosen for contrast with the texts on it. */
export const pictureGround = (isDark: boolean): ViewStyle => ({
  backgroundColor: isDark ? COLORS.GALLERY : COLORS.DIM_GRAY,
});

export const isDark = (color: Choice) => color === CMS_COLORS.DARK;
export const isLight = (color: Choice) => color === CMS_COLORS.LIGHT;
