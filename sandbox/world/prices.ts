import type { ColourProduct, Country, Variant } from './types';

type PriceLine = { value: number; applied: boolean; visible: boolean };
type PriceLines = Partial<Record<'list' | 'sales' | 'promo' | 'loyalty', PriceLine>>;

const roundToCents = (amount: number) => Math.round(amount * 100) / 100;

/** Returns the reduced price, which always ends in 9 cents. */
const reduced = (price: number, percent: number) =>
  Math.max(roundToCents(Math.floor(price * (1 - percent / 100) * 10) / 10 + 0.09), 0.99);

type Prices = {
  /** Price of one unit, before promotions and member discounts (see `promotionalPrice`). */
  price: number;
  /** Highest price, if sizes have different prices. */
  priceMax?: number;
  listPrice?: number;
  promotionalPrice?: number;
  lines: PriceLines;
};

const line = (value: number, applied = true): PriceLine => ({ value, applied, visible: true });

/**
 * Calculates the prices in the shop's response from a regular price. For a member offer, the response to guests also
 * contains the member price, but only for display.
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

/** Returns the prices of a product. If they differ between sizes, returns the lowest ones and `priceMax`. */
export function pricesOf(product: ColourProduct, country: Country, isMember: boolean): Prices {
  const prices = pricesFrom(product.prices[country], product, isMember);
  const highest = Math.max(...product.variants.map((variant) => variant.prices[country]));
  if (highest === product.prices[country]) return prices;
  return { ...prices, priceMax: pricesFrom(highest, product, isMember).price };
}

/** Returns the prices of one unit of a size. */
export function variantPrices(product: ColourProduct, variant: Variant, country: Country, isMember: boolean) {
  const prices = pricesFrom(variant.prices[country], product, isMember);
  return {
    ...prices,
    listPrice: variant.prices[country],
    /** Price after a promotion or member discount. */
    finalPrice: prices.promotionalPrice ?? prices.price,
  };
}
