import type { Brand, ColourProduct, Country, GarmentKind, Language, Text, World } from '../world';
import { categoriesOf } from '../world/categories';
import { MATERIALS } from '../world/descriptions';
import { pricesOf } from '../world/prices';

/** Properties of the shopper that determine prices and texts. */
export type Shopper = { language: Language; country: Country; isMember: boolean };

type SearchRequest = {
  text?: string;
  brand?: Brand | 'none';
  categoryId?: string;
  /** Selected values by attribute. A product must match at least one value of every attribute. */
  refinements: ReadonlyMap<string, readonly string[]>;
  sort?: string;
  start: number;
  count: number;
};

type Refinement = {
  attribute_id: string;
  label: string;
  values?: { label: string; value: string; hit_count: number }[];
};
type SearchResult = { total: number; products: ColourProduct[]; refinements: Refinement[] };

/** Words that shoppers use for a kind of garment, in both languages. */
const KIND_WORDS: Record<GarmentKind, string> = {
  dress: 'dress dresses robe robes',
  blouse: 'top tops haut hauts blouse blouses shirt shirts chemise chemises chemisier chemisiers',
  tshirt: 'top tops haut hauts tshirt tshirts tee tees t-shirt',
  knit: 'top tops haut hauts sweater sweaters knit knits knitwear tricot tricots chandail chandails pull pulls',
  sweatshirt: 'top tops haut hauts sweatshirt sweatshirts hoodie hoodies kangourou kangourous ouate',
  pants: 'pants trousers pantalon pantalons bottoms bas',
  jeans: 'jeans jean denim pants pantalon pantalons bottoms bas',
  shorts: 'shorts short bottoms bas',
  skirt: 'skirt skirts jupe jupes bottoms bas',
  blazer: 'jacket jackets blazer blazers veste vestes veston vestons',
  coat: 'coat coats jacket jackets manteau manteaux veste vestes outerwear',
  swimwear: 'swim swimwear swimsuit swimsuits bikini maillot maillots',
  bag: 'bag bags purse handbag sac sacs accessories accessoires',
  scarf: 'scarf scarves foulard foulards echarpe echarpes accessories accessoires',
  giftcard: '',
};
const SMALL_WORDS = new Set(
  'a an and at au aux avec by de des du en et for in la le les of on or ou pour the un une with'.split(' '),
);

function wordsOf(text: string): string[] {
  return text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replace(/\bt[- ]shirt/g, 'tshirt')
    .split(/[^a-z0-9]+/)
    .filter((word) => word && !SMALL_WORDS.has(word));
}

type IndexEntry = { name: string[]; kind: string[]; other: string[]; categoryIds: Set<string> };
const entries = new WeakMap<ColourProduct, IndexEntry>();

function entryOf(product: ColourProduct, world: World): IndexEntry {
  const known = entries.get(product);
  if (known) return known;
  const { style, colour } = product;
  const both = (text: Text) => `${text.en} ${text.fr}`;
  const categoryIds = categoriesOf(product, world.categories);
  const entry: IndexEntry = {
    name: wordsOf(both(style.name)),
    kind: wordsOf(KIND_WORDS[style.kind]),
    other: wordsOf(
      [
        both(colour.name),
        FAMILIES[colour.family].en,
        FAMILIES[colour.family].fr,
        both(MATERIALS[style.material].name),
      ].join(' '),
    ),
    categoryIds,
  };
  entries.set(product, entry);
  return entry;
}

/** Returns how well a product matches the search words, or 0 if any word doesn't match. */
function relevance(words: readonly string[], entry: IndexEntry): number {
  let score = 0;
  for (const word of words) {
    const isMet = (list: readonly string[]) => list.some((one) => one.startsWith(word));
    // Compare only the start of words, since the app also searches while the shopper is typing.
    const points = isMet(entry.name) ? 5 : isMet(entry.kind) ? 4 : isMet(entry.other) ? 1 : 0;
    if (!points) return 0;
    score += points;
  }
  return score;
}

const FAMILIES: Record<ColourProduct['colour']['family'], Text> = {
  Black: { en: 'Black', fr: 'Noir' },
  White: { en: 'White', fr: 'Blanc' },
  Beige: { en: 'Beige', fr: 'Beige' },
  Brown: { en: 'Brown', fr: 'Brun' },
  Grey: { en: 'Grey', fr: 'Gris' },
  Blue: { en: 'Blue', fr: 'Bleu' },
  Green: { en: 'Green', fr: 'Vert' },
  Red: { en: 'Red', fr: 'Rouge' },
  Pink: { en: 'Pink', fr: 'Rose' },
  Purple: { en: 'Purple', fr: 'Violet' },
  Yellow: { en: 'Yellow', fr: 'Jaune' },
  Orange: { en: 'Orange', fr: 'Orange' },
  Multi: { en: 'Multi', fr: 'Multicolore' },
};

const FRENCH_SIZES: Record<string, string> = {
  XXS: 'TTP',
  XS: 'TP',
  S: 'P',
  L: 'G',
  XL: 'TG',
  'XS/S': 'TP/P',
  'M/L': 'M/G',
  'O/S': 'Taille unique',
};
const FRENCH_LENGTHS: Record<string, string> = {
  Short: 'Court',
  Regular: 'Régulier',
  Long: 'Long',
};

export const sizeName = (size: string, language: Language) =>
  language === 'fr' ? (FRENCH_SIZES[size] ?? size) : size === 'O/S' ? 'One Size' : size;
export const lengthName = (length: string, language: Language) =>
  language === 'fr' ? (FRENCH_LENGTHS[length] ?? length) : length;

const PRICE_STEPS = [0, 25, 50, 100, 150, 200, 10000] as const;

function priceLabel(from: number, to: number, language: Language): string {
  const money = (amount: number) => (language === 'fr' ? `${amount} $` : `$${amount}`);
  if (from === 0) return language === 'fr' ? `Moins de ${money(to)}` : `Under ${money(to)}`;
  if (to === PRICE_STEPS[PRICE_STEPS.length - 1])
    return language === 'fr' ? `${money(from)} et plus` : `${money(from)} and up`;
  return language === 'fr' ? `${money(from)} à ${money(to)}` : `${money(from)} to ${money(to)}`;
}

const SIZE_ORDER = ['XXS', 'XS', 'XS/S', 'S', 'M', 'M/L', 'L', 'XL', 'O/S', '00'];
const byOrder = (order: readonly string[]) => (a: string, b: string) => {
  const place = (value: string) => (order.includes(value) ? order.indexOf(value) : order.length + Number(value));
  return place(a) - place(b);
};

type Attribute = {
  id: string;
  label: Text;
  valuesOf: (product: ColourProduct, shopper: Shopper) => string[];
  name: (value: string, language: Language) => string;
  compare: (a: string, b: string) => number;
};

const priceFor = (product: ColourProduct, shopper: Shopper) => {
  const { price, promotionalPrice } = pricesOf(product, shopper.country, shopper.isMember);
  return promotionalPrice ?? price;
};

const ATTRIBUTES: readonly Attribute[] = [
  {
    id: 'c_refinementColor',
    label: { en: 'Colour', fr: 'Couleur' },
    valuesOf: (product) => [product.colour.family],
    name: (value, language) => FAMILIES[value as keyof typeof FAMILIES]?.[language] ?? value,
    compare: byOrder(Object.keys(FAMILIES)),
  },
  {
    id: 'c_clothingSize',
    label: { en: 'Size', fr: 'Taille' },
    // Sold-out sizes don't match a size filter.
    valuesOf: (product) => [...new Set(product.variants.filter(({ stock }) => stock > 0).map(({ size }) => size))],
    name: sizeName,
    compare: byOrder(SIZE_ORDER),
  },
  {
    id: 'c_material',
    label: { en: 'Material', fr: 'Matière' },
    valuesOf: (product) => [product.style.material],
    name: (value, language) => MATERIALS[value as keyof typeof MATERIALS]?.name[language] ?? value,
    compare: (a, b) => a.localeCompare(b),
  },
  {
    id: 'price',
    label: { en: 'Price', fr: 'Prix' },
    valuesOf: (product, shopper) => {
      const price = priceFor(product, shopper);
      const step = PRICE_STEPS.findIndex((limit) => limit > price);
      return [`(${PRICE_STEPS[step - 1]}..${PRICE_STEPS[step]})`];
    },
    name: (value, language) => {
      const [, from, to] = /^\((\d+)\.\.(\d+)\)$/.exec(value) ?? [];
      if (!to) return value;
      return priceLabel(Number(from), Number(to), language);
    },
    compare: (a, b) => parseInt(a.slice(1), 10) - parseInt(b.slice(1), 10),
  },
];

const SORTS: Record<string, (shopper: Shopper) => (a: ColourProduct, b: ColourProduct) => number> = {
  sort_newly_added: () => (a, b) => b.arrival.localeCompare(a.arrival),
  'price-low-to-high': (shopper) => (a, b) => priceFor(a, shopper) - priceFor(b, shopper),
  'price-high-to-low': (shopper) => (a, b) => priceFor(b, shopper) - priceFor(a, shopper),
  sort_best_sellers: () => (a, b) => a.salesRank - b.salesRank,
  'most-liked': () => (a, b) => b.heartCount - a.heartCount,
};

export function searchProducts(world: World, request: SearchRequest, shopper: Shopper): SearchResult {
  const words = wordsOf(request.text ?? '');
  const isAskedInWords = Boolean(request.text?.trim());
  const scores = new Map<ColourProduct, number>();
  const found = world.catalogue.products.filter((product) => {
    if (!product.isSearchable) return false;
    if (request.brand && product.style.brand !== request.brand) return false;
    const entry = entryOf(product, world);
    if (request.categoryId && !entry.categoryIds.has(request.categoryId)) return false;
    if (!isAskedInWords) return true;
    const isNumber = request.text!.trim() === product.id || request.text!.trim() === product.style.id;
    const score = isNumber ? 100 : words.length ? relevance(words, entry) : 0;
    scores.set(product, score);
    return score > 0;
  });

  const chosen = ATTRIBUTES.flatMap((attribute) => {
    const values = request.refinements.get(attribute.id);
    return values?.length ? [{ attribute, values }] : [];
  });
  const fits = (product: ColourProduct, except?: Attribute) =>
    chosen.every(
      ({ attribute, values }) =>
        attribute === except || attribute.valuesOf(product, shopper).some((value) => values.includes(value)),
    );
  const hits = found.filter((product) => fits(product));

  const sort = SORTS[request.sort ?? ''];
  if (sort) hits.sort(sort(shopper));
  else if (isAskedInWords) hits.sort((a, b) => scores.get(b)! - scores.get(a)!);

  // Count the products for each value. Ignore the selected values of the same attribute: if "Black" is selected, "Blue"
  // still shows the number of blue products.
  const refinements = ATTRIBUTES.map((attribute): Refinement => {
    const counts = new Map<string, number>();
    for (const value of request.refinements.get(attribute.id) ?? []) counts.set(value, 0);
    for (const product of found) {
      if (!fits(product, attribute)) continue;
      for (const value of attribute.valuesOf(product, shopper)) counts.set(value, (counts.get(value) ?? 0) + 1);
    }
    const label =
      attribute.id === 'c_refinementColor' && shopper.country === 'US' ? 'Color' : attribute.label[shopper.language];
    const values = [...counts]
      .sort(([a], [b]) => attribute.compare(a, b))
      .map(([value, hit_count]) => ({
        label: attribute.name(value, shopper.language),
        value,
        hit_count,
      }));
    return { attribute_id: attribute.id, label, ...(values.length ? { values } : {}) };
  });
  return {
    total: hits.length,
    products: hits.slice(request.start, request.start + request.count),
    refinements,
  };
}
