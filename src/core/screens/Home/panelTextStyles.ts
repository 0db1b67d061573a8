import { processColor, type TextStyle, type ViewStyle } from 'react-native';

import { CMS_COLORS, COLORS } from '@/constants/colors';

// What the editors' choices mean. Content comes from outside: any other value counts as none.

type Choice = string | null | undefined;

export const horizontalAlignment = (alignment: Choice): ViewStyle => ({
  alignItems: alignment === 'Left' ? 'flex-start' : alignment === 'Right' ? 'flex-end' : 'center',
});

export const horizontalTextAlignment = (alignment: Choice): TextStyle => ({
  textAlign: alignment === 'Left' ? 'left' : alignment === 'Right' ? 'right' : 'center',
});

const SOFT_SHADOW = {
  textShadowColor: 'rgba(0, 0, 0, 0.7)',
  textShadowOffset: { width: 0, height: 0 },
  textShadowRadius: 12,
} satisfies TextStyle;

/** White letters get a soft shadow: the picture behind them may be light. */
export const textColor = (isDark: boolean, isOnPicture: boolean): TextStyle =>
  isDark ? { color: COLORS.BLACK } : { color: COLORS.WHITE, ...(isOnPicture && SOFT_SHADOW) };

/** The same for a colour of the editors' own. */
export function ownTextColor(color: string | null | undefined, isOnPicture: boolean): TextStyle {
  const known = Number(processColor(color ?? undefined) ?? 0);
  const lightness = ((known >> 16) & 255) * 0.3 + ((known >> 8) & 255) * 0.6 + (known & 255) * 0.1;
  return { color: color || COLORS.BLACK, ...(isOnPicture && lightness > 128 && SOFT_SHADOW) };
}

/** Stands in for a picture that is still on its way, so that the letters on it can be read already. */
export const pictureGround = (isDark: boolean): ViewStyle => ({
  backgroundColor: isDark ? COLORS.GALLERY : COLORS.VERY_LIGHT_GREY,
});

export const isDark = (color: Choice) => color === CMS_COLORS.DARK;
export const isLight = (color: Choice) => color === CMS_COLORS.LIGHT;
