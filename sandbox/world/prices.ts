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
 * What a regular price becomes as the shop answers it. Members' prices apply to members who have
 * signed in; everybody else gets the regular price and is told only what a member would pay.
 */
function pricesFrom(regular: number, { offer, hasNoListPrice }: ColourProduct, isMember: boolean): Prices {
  if (hasNoListPrice) return { price: regular, lines: { sales: line(regular) } };
  if (!offer) return { price: regular, listPrice: regular, lines: { list: line(regular) } };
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

/** The prices of a product: where its sizes differ, those of the cheapest and what the dearest costs. */
export function pricesOf(product: ColourProduct, country: Country, isMember: boolean): Prices {
  const prices = pricesFrom(product.prices[country], product, isMember);
  const highest = Math.max(...product.variants.map((variant) => variant.prices[country]));
  if (highest === product.prices[country]) return prices;
  const { list, ...lines } = prices.lines;
  return {
    ...prices,
    priceMax: pricesFrom(highest, product, isMember).price,
    // A range is told by its lowest price: the app draws it from the "sales" line.
    lines: lines.sales ? prices.lines : { sales: list, ...lines },
  };
}

/** What one unit of a size costs. */
export function variantPrices(product: ColourProduct, variant: Variant, country: Country, isMember: boolean) {
  const prices = pricesFrom(variant.prices[country], product, isMember);
  return {
    ...prices,
    listPrice: variant.prices[country],
    /** After the promotion or the members' reduction. */
    finalPrice: prices.promotionalPrice ?? prices.price,
  };
}
