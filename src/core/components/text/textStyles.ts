import {
  fontFamilyGlobal,
  fontFamilyGlobalBold,
  fontFamilyGlobalBoldItalic,
  fontFamilyGlobalItalic,
  fontFamilyGlobalMedium,
} from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';

const regular = fontFamilyGlobal;
const medium = fontFamilyGlobalMedium;
const bold = fontFamilyGlobalBold;

/**
 * All text styles of the app. Spread one into a component's style and add colour, margin and alignment:
 * `note: { ...textStyles.small, color: COLORS.BOULDER }`. `Strong` is the heavier weight of the same size.
 */
export const textStyles = BrandStyleSheet.create({
  /** On top of a whole page. */
  headline: { fontFamily: medium, fontSize: 24, lineHeight: 28, letterSpacing: 0.6 },
  /** Of a page in which one thing is done, such as signing in. */
  title: { fontFamily: bold, fontSize: 20, lineHeight: 25, tovrin: { textTransform: 'uppercase' } },
  /** Of an empty page, a header bar, a sheet. */
  heading: { fontFamily: medium, fontSize: 20, lineHeight: 25 },
  /** Of a dialog or a card. */
  subheading: { fontFamily: bold, fontSize: 18, lineHeight: 22 },
  /** Over a group of rows or tiles. */
  section: { fontFamily: bold, fontSize: 16, lineHeight: 20, letterSpacing: 1, textTransform: 'uppercase' },

  /** Of a product; `Strong` is what is paid in a sale. */
  price: { fontFamily: medium, fontSize: 18, lineHeight: 22 },
  priceStrong: { fontFamily: bold, fontSize: 18, lineHeight: 22 },

  /** A sentence that stands alone, or what is typed into a large field. */
  lead: { fontFamily: regular, fontSize: 16, lineHeight: 22 },
  leadStrong: { fontFamily: medium, fontSize: 16, lineHeight: 22 },
  /** Running text and rows of lists. The one to take when in doubt. */
  body: { fontFamily: regular, fontSize: 14, lineHeight: 19 },
  bodyStrong: { fontFamily: medium, fontSize: 14, lineHeight: 19 },
  /** Hints, errors of a field, product names on tiles. */
  small: { fontFamily: regular, fontSize: 12, lineHeight: 16 },
  smallStrong: { fontFamily: medium, fontSize: 12, lineHeight: 16 },
  /** Counts, and labels over a filled field. */
  tiny: { fontFamily: regular, fontSize: 10, lineHeight: 13, letterSpacing: 0.3 },
  tinyStrong: { fontFamily: medium, fontSize: 10, lineHeight: 13, letterSpacing: 0.3 },

  /** A short word that names a choice or a column. */
  label: { fontFamily: medium, fontSize: 12, lineHeight: 16, letterSpacing: 0.8, textTransform: 'uppercase' },
  /** Words that stand out within a line, whatever its size. */
  strong: { fontFamily: bold },
  /** Phones know slanted letters by their family only: `fontStyle` would change the font, or nothing. */
  italic: { fontFamily: fontFamilyGlobalItalic },
  italicStrong: { fontFamily: fontFamilyGlobalBoldItalic },
  /** On a product or its picture: new, sale, sold out. */
  badge: { fontFamily: bold, fontSize: 9, lineHeight: 12, letterSpacing: 1, textTransform: 'uppercase' },
});

/** What is typed into a field. A line height would move it within the field on iOS. */
export const typedText = { fontFamily: medium, fontSize: 14 } as const;
