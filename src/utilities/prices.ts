import { isFrench } from '@/localisation/locale';

/** A number, or a text with nothing but a number in plain decimals. */
export function isPrice(value: unknown): value is number | string {
  return (typeof value === 'number' || typeof value === 'string') && /^-?\d+\.?\d*$/.test(String(value));
}

/** Digits beyond the cents are cut, not rounded. `frenchSign` carries the blank before it, if any. */
export function writePrice(value: number | string, frenchSign: string): string {
  const [whole = '', fraction = ''] = String(value).split('.');
  const cents = fraction.slice(0, 2).padEnd(2, '0');
  return isFrench() ? `${whole},${cents}${frenchSign}` : `$${whole}.${cents}`;
}

interface LinePrices {
  price: number;
  price_after_item_discount?: number;
  price_after_order_discount?: number;
}

/** What a line of the basket costs, for its whole quantity. */
export function getProductPrice(line: LinePrices): number {
  const { price, price_after_item_discount: afterItem, price_after_order_discount: afterOrder } = line;
  return afterItem && afterOrder ? Math.min(afterItem, afterOrder) : price;
}
