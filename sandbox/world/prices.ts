import type { ColourProduct, Country, Variant } from './types';

type PriceLine = { value: number; applied: boolean; visible: boolean };
type PriceLines = Partial<Record<'list' | 'sales' | 'promo' | 'loyalty', PriceLine>>;

const cents = (amount: number) => Math.round(amount * 100) / 100;

/** What a reduction leaves of a price: always ending in 9 cents, as on the tags. */
const reduced = (price: number, percent: number) =>
  Math.max(cents(Math.floor(price * (1 - percent / 100) * 10) / 10 + 0.09), 0.99);

type Prices = {
  /** What one unit costs this shopper, before promotions that are named separately. */
  price: number;
  /** Top of the range, where sizes differ. */
  priceMax?: number;
  listPrice?: number;
  promotionalPrice?: number;
  lines: PriceLines;
};

const line = (value: number, applied = true): PriceLine => ({ value, applied, visible: true });

/**
 * The prices of a product as the shop answers them. Members' prices apply to members who have
 * signed in; everybody else gets the regular price and is told only what a member would pay.
 */
export function pricesOf(product: ColourProduct, country: Country, isMember: boolean): Prices {
  const regular = product.prices[country];
  const highest = Math.max(...product.variants.map((variant) => variant.prices[country]));
  const { offer } = product;
  const range = highest > regular ? { priceMax: highest } : {};
  if (product.hasNoListPrice) {
    return { price: regular, ...range, lines: { sales: line(regular) } };
  }
  if (!offer) {
    return {
      price: regular,
      listPrice: regular,
      ...range,
      // A range is told by its lowest price: the app draws it from the "sales" line.
      lines: range.priceMax ? { sales: line(regular) } : { list: line(regular) },
    };
  }
  const lower = reduced(regular, offer.percent);
  if (offer.kind === 'sale') {
    return {
      price: lower,
      listPrice: regular,
      lines: { list: line(regular, false), sales: line(lower) },
    };
  }
  if (offer.kind === 'promotion') {
    return {
      price: regular,
      listPrice: regular,
      promotionalPrice: lower,
      lines: { list: line(regular, false), promo: line(lower) },
    };
  }
  return isMember
    ? {
        price: regular,
        listPrice: regular,
        promotionalPrice: lower,
        lines: { list: line(regular, false), promo: line(lower), loyalty: line(lower) },
      }
    : {
        price: regular,
        listPrice: regular,
        lines: { list: line(regular), loyalty: line(lower, false) },
      };
}

/** What one unit of a size costs. Sizes that cost more keep their distance to the lowest price. */
export function variantPrices(product: ColourProduct, variant: Variant, country: Country, isMember: boolean) {
  const { price, promotionalPrice } = pricesOf(product, country, isMember);
  const extra = variant.prices[country] - product.prices[country];
  return {
    listPrice: variant.prices[country],
    price: cents(price + extra),
    /** After the promotion or the members' reduction. */
    finalPrice: cents((promotionalPrice ?? price) + extra),
  };
}
