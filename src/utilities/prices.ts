import { FreePriceText } from '@/constants/app';
import { isFrench } from '@/localisation/locale';

/** A number, or a text with nothing but a number in plain decimals. */
function isPrice(value: unknown): value is number | string {
  return (typeof value === 'number' || typeof value === 'string') && /^-?\d+\.?\d*$/.test(String(value));
}

/** Digits beyond the cents are cut, not rounded. `frenchSign` carries the blank before it, if any. */
export function formatPriceString(value: number | string, frenchSign = ' $'): string {
  const [whole = '', fraction = ''] = String(value).split('.');
  const cents = fraction.slice(0, 2).padEnd(2, '0');
  return isFrench() ? `${whole},${cents}${frenchSign}` : `$${whole}.${cents}`;
}

/** "$12.50", in French "12,50$". Nothing given counts as 0. */
export function formatPrice(value?: unknown): string | undefined {
  const amount = value ?? 0;
  return isPrice(amount) ? formatPriceString(amount, '$') : undefined;
}

/** As receipts and the foot of the product page write it: in French with a blank, "12,50 $". Nothing given stays nothing. */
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

/** The price that holds for an item. */
export function getItemPrice(item: PriceItem): number | undefined {
  return item.promotionPrice ?? item.c_promotionalPrice ?? item.salePrice ?? item.listPrice;
}

export function minPrice({ salePrice, listPrice, promotionPrice, finalPrice }: PriceItem): number {
  const prices = [salePrice, listPrice, promotionPrice, finalPrice].filter((price) => typeof price === 'number');
  return prices.length ? Math.min(...prices) : 0;
}

/** The amount in a price text; "free" and "gratuit" are 0. */
export function parsePrice(text: string): number {
  const isFree = Object.values<string>(FreePriceText).includes(text.toLowerCase());
  return isFree ? 0 : Number.parseFloat(text.replace(/[^\d.]/g, '')) || 0;
}

interface LinePrices {
  price: number;
  price_after_item_discount?: number;
  price_after_order_discount?: number;
}

/** What is paid for a line after all reductions, be it nothing. */
export function getPaidLinePrice(line: LinePrices): number {
  const afterItem = line.price_after_item_discount ?? line.price;
  return Math.min(afterItem, line.price_after_order_discount ?? afterItem);
}

/** Of one piece, in whole cents. */
export const getUnitPrice = (price: number, quantity = 1): number => Math.round((price / quantity) * 100) / 100;

/** What a line of the basket costs, for its whole quantity. */
export function getProductPrice(line: LinePrices): number {
  const { price, price_after_item_discount: afterItem, price_after_order_discount: afterOrder } = line;
  return afterItem && afterOrder ? Math.min(afterItem, afterOrder) : price;
}
