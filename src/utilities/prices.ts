import { FreePriceText } from '@/constants/app';
import { isFrench } from '@/localisation/locale';

/** Whether a value is a number, or a string with a decimal number. Excludes exponents such as 1e21. */
function isPrice(value: unknown): value is number | string {
  return (typeof value === 'number' || typeof value === 'string') && /^-?\d+\.?\d*$/.test(String(value));
}

/** Formats a price. Cuts off digits after the cents instead of rounding. `frenchSign` follows the amount in French. */
export function formatPriceString(value: number | string, frenchSign = ' $'): string {
  const [whole = '', fraction = ''] = String(value).split('.');
  const cents = fraction.slice(0, 2).padEnd(2, '0');
  return isFrench() ? `${whole},${cents}${frenchSign}` : `$${whole}.${cents}`;
}

/** Formats a price as "$12.50", or as "12,50$" in French. A missing value counts as 0. */
export function formatPrice(value?: unknown): string | undefined {
  const amount = value ?? 0;
  return isPrice(amount) ? formatPriceString(amount, '$') : undefined;
}

/** The price format of the bag's items and delivery methods: rounded, and with a decimal point in French ("12.50$"). */
export const formatItemPrice = (price: number): string =>
  isFrench() ? `${price.toFixed(2)}$` : `$${price.toFixed(2)}`;

/**
 * The price format of receipts and of the bar below the product page: with a space in French ("12,50 $"). Returns
 * undefined for a missing value.
 */
export function formatReceiptPrice(value: unknown): string | undefined {
  return isPrice(value) ? formatPriceString(value) : undefined;
}

const withZeroSubstitute = (format: typeof formatPrice) => (value: unknown, substitute: string) =>
  value === 0 ? substitute : format(value);

export const formatPriceWithZeroSubstitute = withZeroSubstitute(formatPrice);
export const formatReceiptPriceWithZeroSubstitute = withZeroSubstitute(formatReceiptPrice);

interface PriceItem {
  promotionPrice?: number;
  c_promotionalPrice?: number;
  salePrice?: number;
  listPrice?: number;
  finalPrice?: number;
}

/** The current price of an item. */
export function getItemPrice(item: PriceItem): number | undefined {
  return item.promotionPrice ?? item.c_promotionalPrice ?? item.salePrice ?? item.listPrice;
}

export function minPrice({ salePrice, listPrice, promotionPrice, finalPrice }: PriceItem): number {
  const prices = [salePrice, listPrice, promotionPrice, finalPrice].filter((price) => typeof price === 'number');
  return prices.length ? Math.min(...prices) : 0;
}

/** Parses a price text. "free" and "gratuit" mean 0. */
export function parsePrice(text: string): number {
  const isFree = Object.values<string>(FreePriceText).includes(text.toLowerCase());
  return isFree ? 0 : Number.parseFloat(text.replace(/[^\d.]/g, '')) || 0;
}

interface LinePrices {
  price: number;
  price_after_item_discount?: number;
  price_after_order_discount?: number;
}

/** The price of a line after all discounts. Can be 0. */
export function getPaidLinePrice(line: LinePrices): number {
  const afterItem = line.price_after_item_discount ?? line.price;
  return Math.min(afterItem, line.price_after_order_discount ?? afterItem);
}

/** Price per piece, rounded to cents. */
export const getUnitPrice = (price: number, quantity = 1): number => Math.round((price / quantity) * 100) / 100;

/**
 * The price of a basket line for its whole quantity. Uses the discounted prices only if both of them are set and not 0.
 */
export function getProductPrice(line: LinePrices): number {
  const { price, price_after_item_discount: afterItem, price_after_order_discount: afterOrder } = line;
  return afterItem && afterOrder ? Math.min(afterItem, afterOrder) : price;
}
