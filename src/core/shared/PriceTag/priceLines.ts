import type { TextStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import type { ProductPrices } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { formatPrice } from '@/utilities/prices';

export const PriceType = { Promo: 'promo', Sale: 'sale', List: 'list' } as const;
export type PriceType = (typeof PriceType)[keyof typeof PriceType];

/** One displayed price. A price range has no `priceType`. */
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
  /** The highest price of the range. Undefined once the price of a chosen size is known. */
  priceMax?: number;
  isSignedIn: boolean;
  /** Highlights the sale price beside the regular price, for carousels. */
  isProductCarousel?: boolean;
  isAllBlack?: boolean;
  /** Shows the lowest price instead of a range. Used in the United States. */
  hasNoRange?: boolean;
}

/**
 * Returns the price lines of a product. Doesn't compare regular and reduced prices, because the shop marks which prices
 * apply.
 */
export function getPriceLines(prices: ProductPrices, options: PriceOptions): PriceConfig[] {
  const { isSignedIn, isProductCarousel, isAllBlack, hasNoRange } = options;
  const saleLook = isAllBlack ? regular : sale;
  const { list, promo } = prices;
  // There is no range if the lowest price is also the highest, as in the most expensive colour of a product.
  const priceMax = (prices.sales ?? list)?.value === options.priceMax ? undefined : options.priceMax;
  // Without a sale price, the range starts at the regular price.
  const sales = prices.sales ?? (priceMax === undefined ? undefined : list);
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
  // Skip the sale price if the price range already shows it as its lowest price.
  if (sales && !(isRange && sales.applied)) {
    lines.push({
      text: write(sales.value),
      priceStyle: isProductCarousel && list ? saleLook : regular,
      isStrike: !sales.applied,
      priceType: PriceType.Sale,
    });
  }
  // Members always get the promotion price. For guests it is struck through unless the promotion applies to everybody.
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

/** The text that screen readers read for a struck-through price, to distinguish it from the price to pay. */
export const struckPriceLabel = (price: string) => mergedTranslator.t('PDP.struckPrice', { price });

/** The prices of an item in the bag, keyed by kind. */
type BagPrices = readonly { [kind: string]: { value: number } | undefined }[];

/** Returns the regular price of an item in the bag, and the price to pay if it differs. The shop may omit either. */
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
 * Formats the date since which the regular price applies, as "05 Mar 2024". The shop sends an extra character before
 * the date. Returns undefined if there is no valid date.
 */
export function formatToCustomDate(arrivalDate: string | undefined): string | undefined {
  const date = new Date(`${arrivalDate?.split('T')[0]?.slice(1)}T00:00:00Z`);
  if (Number.isNaN(date.getTime())) return undefined;
  return date.toLocaleDateString('en-GB', { day: '2-digit', month: 'short', year: 'numeric', timeZone: 'UTC' });
}
