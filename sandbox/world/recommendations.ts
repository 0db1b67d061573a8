import { hasStock } from './basics';
import type { World } from './index';
import type { Brand, ColourProduct, GarmentKind } from './types';

/** Kinds of garments to recommend for each kind, best match first. */
const GOES_WITH: Partial<Record<GarmentKind, readonly GarmentKind[]>> = {
  dress: ['blazer', 'bag', 'coat', 'scarf', 'knit'],
  blouse: ['pants', 'skirt', 'blazer', 'jeans', 'bag'],
  tshirt: ['jeans', 'skirt', 'blazer', 'shorts', 'bag'],
  knit: ['jeans', 'skirt', 'coat', 'scarf', 'pants'],
  sweatshirt: ['pants', 'jeans', 'bag', 'coat', 'shorts'],
  pants: ['blouse', 'knit', 'blazer', 'tshirt', 'bag'],
  jeans: ['tshirt', 'knit', 'blazer', 'blouse', 'bag'],
  shorts: ['tshirt', 'blouse', 'swimwear', 'bag'],
  skirt: ['knit', 'blouse', 'tshirt', 'blazer', 'bag'],
  blazer: ['pants', 'blouse', 'jeans', 'dress', 'bag'],
  coat: ['scarf', 'knit', 'pants', 'bag', 'dress'],
  swimwear: ['dress', 'shorts', 'bag', 'tshirt'],
  bag: ['scarf', 'coat', 'dress', 'blazer'],
  scarf: ['coat', 'bag', 'knit', 'blazer'],
};

/** Recommends products of the same brand that are in stock: up to two of each kind that goes with the product. */
export function recommend({ catalogue }: Pick<World, 'catalogue'>, product: ColourProduct): ColourProduct[] {
  const seen = new Set([product.style.id]);
  const distance = (other: ColourProduct) => Math.abs((other.salesRank % 1000) - (product.salesRank % 1000));
  const candidates = catalogue.products
    .filter((other) => other.isSearchable && other.style.brand === product.style.brand)
    .filter(hasStock)
    .sort((a, b) => distance(a) - distance(b));
  return (GOES_WITH[product.style.kind] ?? []).flatMap((kind) =>
    candidates
      .filter(({ style }) => {
        if (style.kind !== kind || seen.has(style.id)) return false;
        seen.add(style.id);
        return true;
      })
      .slice(0, 2),
  );
}

/** Recommends products for a visitor. Products of recently viewed kinds come first, then the best sellers. */
export function pickFor({ catalogue }: Pick<World, 'catalogue'>, brand: Brand, opened: readonly ColourProduct[]) {
  const seen = new Set(opened.map(({ style }) => style.id));
  const liked = [...new Set(opened.toReversed().map(({ style }) => style.kind))];
  const rank = ({ style, salesRank }: ColourProduct) => {
    const place = liked.indexOf(style.kind);
    return (place < 0 ? liked.length : place) * 10_000 + salesRank;
  };
  return catalogue.products
    .filter((product) => product.isSearchable && product.style.brand === brand && hasStock(product))
    .sort((a, b) => rank(a) - rank(b))
    .filter(({ style }) => !seen.has(style.id) && seen.add(style.id))
    .slice(0, 12);
}
