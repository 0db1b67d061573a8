import type { TextStyle, ViewStyle } from 'react-native';

import { CMS_COLORS, COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, fontFamilyGlobal, fontFamilyGlobalBold, fontFamilyGlobalMedium } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';

const face = { tovrin: { fontFamily: fontFamilyGlobalMedium }, kestrine: { fontFamily: fontFamilyGlobal } };

const lines = (title: { tovrin: number; kestrine: number }, letterSpacing: number) =>
  BrandStyleSheet.create({
    preTitle: { fontSize: 15, letterSpacing, ...face },
    title: {
      letterSpacing,
      tovrin: { fontFamily: fontFamilyGlobalBold, fontSize: title.tovrin },
      kestrine: { fontFamily: fontFamilyGlobal, fontSize: title.kestrine },
    },
    description: { maxWidth: DEVICE_WIDTH * 0.8, fontSize: 16, letterSpacing, ...face },
    ctaLinkText: { fontSize: 18, letterSpacing, ...face },
  });

/** Campaign texts differ by brand: large and light for Kestrine, smaller and bold for Tovrin. */
export const PANEL_LINES = lines({ tovrin: 24, kestrine: 27 }, 0.3);
export const LARGE_PANEL_LINES = lines({ tovrin: 28, kestrine: 31 }, 0.3);
export const SLIDE_LINES = lines({ tovrin: 24, kestrine: 26 }, 1);
export const LARGE_SLIDE_LINES = lines({ tovrin: 28, kestrine: 30 }, 1);

// These functions map the editors' choices to styles. Unknown values from the backend are ignored.

type Choice = string | null | undefined;

export const horizontalAlignment = (alignment: Choice): ViewStyle => ({
  alignItems: alignment === 'Left' ? 'flex-start' : alignment === 'Right' ? 'flex-end' : 'center',
});

export const horizontalTextAlignment = (alignment: Choice): TextStyle => ({
  textAlign: alignment === 'Left' ? 'left' : alignment === 'Right' ? 'right' : 'center',
});

export const textColor = (isDark: boolean): TextStyle => ({ color: isDark ? COLORS.BLACK : COLORS.WHITE });

/** Background until the picture has loaded, chosen for contrast with the texts on it. */
export const pictureBackground = (isDark: boolean): ViewStyle => ({
  backgroundColor: isDark ? COLORS.GALLERY : COLORS.DIM_GRAY,
});

export const isDark = (color: Choice) => color === CMS_COLORS.DARK;
export const isLight = (color: Choice) => color === CMS_COLORS.LIGHT;
