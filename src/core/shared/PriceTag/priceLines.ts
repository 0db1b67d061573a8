import type { TextStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import type { ProductPrices } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { formatPrice } from '@/utilities/prices';

export const PriceType = { Promo: 'promo', Sale: 'sale', List: 'list' } as const;
export type PriceType = (typeof PriceType)[keyof typeof PriceType];

/** One price as it is written. A range has no kind. */
export interface PriceConfig {
  text: string;
  priceStyle?: TextStyle;
  isStrike?: boolean;
  priceType?: PriceType;
}

const regular: TextStyle = { ...textStyles.leadStrong, color: COLORS.BLACK };
const sale: TextStyle = { ...regular, color: COLORS.JAZZBERRY_JAM };

const write = (amount: number | undefined) => formatPrice(amount) ?? '';

interface PriceOptions {
  /** Top of the range, while no size is chosen. */
  priceMax?: number;
  isSignedIn: boolean;
  /** In a carousel the sale price stands out beside the regular one. */
  isProductCarousel?: boolean;
  isAllBlack?: boolean;
  /** Where prices are compared, as in the United States, the lowest stands for all sizes. */
  hasNoRange?: boolean;
}

/** The price lines of a product. Amounts are not compared: the shop marks which prices apply. */
export function getPriceLines(prices: ProductPrices, options: PriceOptions): PriceConfig[] {
  const { priceMax, isSignedIn, isProductCarousel, isAllBlack, hasNoRange } = options;
  const saleLook = isAllBlack ? regular : sale;
  const { list, sales, promo } = prices;
  const lines: PriceConfig[] = [];

  const isRange = !hasNoRange && priceMax !== undefined && !!sales?.value;
  if (isRange) {
    lines.push({ text: `${write(sales.value)} - ${write(priceMax)}`, priceStyle: regular });
  }
  if (list && priceMax === undefined) {
    lines.push({
      text: write(list.value),
      priceStyle: regular,
      isStrike: !list.applied,
      priceType: PriceType.List,
    });
  }
  // A range begins with this price already.
  if (sales && !(isRange && sales.applied)) {
    lines.push({
      text: write(sales.value),
      priceStyle: isProductCarousel && list ? saleLook : regular,
      isStrike: !sales.applied,
      priceType: PriceType.Sale,
    });
  }
  // Members always get the promotion price; for guests it is struck through unless it applies to everybody.
  if (promo && (promo.value || !isSignedIn)) {
    lines.push({
      text: write(promo.value),
      priceStyle: saleLook,
      isStrike: !isSignedIn && !promo.applied,
      priceType: PriceType.Promo,
    });
  }
  return lines;
}

/** How a screen reader tells a price that is struck through from the one to pay. */
export const struckPriceLabel = (price: string) => mergedTranslator.t('PDP.struckPrice', { price });

/** Prices of a piece in the bag, each under its kind. */
type BagPrices = readonly { [kind: string]: { value: number } | undefined }[];

/** What a piece costs, after its regular price where that differs. The shop may leave out either. */
export function mapPriceConfigs(prices: BagPrices): PriceConfig[] {
  const amountOf = (kind: string) => prices.find((price) => price[kind])?.[kind]?.value;
  const list = amountOf('listPrice');
  const actual = amountOf('actualPrice');
  const lines: PriceConfig[] = [];
  if (list !== undefined) lines.push({ text: write(list), isStrike: true, priceType: PriceType.List });
  if (actual !== undefined && actual !== list) lines.push({ text: write(actual), priceType: PriceType.Promo });
  return lines;
}

/**
 * When the regular price was set: "05 Mar 2024". The shop sends one character too many before the
 * date. Nothing when there is no date to read.
 */
export function formatToCustomDate(arrivalDate: string | undefined): string | undefined {
  const date = new Date(`${arrivalDate?.split('T')[0]?.slice(1)}T00:00:00Z`);
  if (Number.isNaN(date.getTime())) return undefined;
  return date.toLocaleDateString('en-GB', { day: '2-digit', month: 'short', year: 'numeric', timeZone: 'UTC' });
}
