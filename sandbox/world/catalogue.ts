import type { GarmentDrawing } from '../pictures/garments';
import { seededRandom } from '../pictures/geometry';
import { COLOURS } from './colours';
import { describeGarment } from './descriptions';
import { KESTRINE_STYLES } from './styles.kestrine';
import { TOVRIN_STYLES } from './styles.tovrin';
import type {
  BadgeDefinition,
  Brand,
  Catalogue,
  Colour,
  ColourProduct,
  Country,
  GarmentKind,
  Material,
  Offer,
  Style,
  Variant,
} from './types';

/** A row of a brand's style table. Pairs contain English and French texts, or Canadian and US dollars. */
export type StyleRow = {
  name: readonly [string, string];
  text: readonly [string, string];
  kind: GarmentKind;
  material: Material;
  category: string;
  price: readonly [number, number];
  /** Keys of the colour table, separated by spaces. The first one is the default colour. */
  colours: string;
  drawing: GarmentDrawing;
  /** Special cases, such as "soldOut", by colour. The key "all" applies to all colours without an entry. */
  cases?: Readonly<Record<string, string>>;
  badges?: readonly string[];
  sizes?: keyof typeof SIZE_RUNS;
  lengths?: true;
  /** Surcharge for each size, in the order of the sizes. */
  dearerSizes?: readonly number[];
  /** Whether the style belongs to the brand's hidden campaign category. */
  campaign?: true;
  /** Whether the style has no size chart id, so that the app has to derive the chart from the category. */
  noSizeChart?: true;
};

const SIZE_RUNS = {
  letters: ['XXS', 'XS', 'S', 'M', 'L', 'XL'],
  double: ['XS/S', 'M/L'],
  even: ['00', '0', '2', '4', '6', '8', '10', '12', '14'],
  odd: ['00', '0', '1', '3', '5', '7', '9', '11', '13'],
  denim: ['23', '24', '25', '26', '27', '28', '29', '30', '31', '32'],
  bag: ['S', 'M', 'L'],
  one: ['O/S'],
} as const;
const LENGTHS = ['Short', 'Regular', 'Long'] as const;

/** Discount of each offer in percent of the regular price. */
const PERCENT_OFF = { sale: 30, final: 50, promotion: 25, member: 20 } as const;

const PREFIX: Record<Brand, string> = { kestrine: 'kst', tovrin: 'tvr' };
const CAMPAIGN: Record<Brand, string> = { kestrine: 'kst_linen', tovrin: 'tvr_festival' };

const MERCHANDISE: Record<GarmentKind, readonly [department: string, className: string]> = {
  dress: ['Dresses', 'Dresses'],
  blouse: ['Tops', 'Woven Tops'],
  tshirt: ['Tops', 'Knit Tops'],
  knit: ['Sweaters', 'Sweaters'],
  sweatshirt: ['Sweaters', 'Fleece'],
  pants: ['Bottoms', 'Pants'],
  jeans: ['Bottoms', 'Denim'],
  shorts: ['Bottoms', 'Shorts'],
  skirt: ['Bottoms', 'Skirts'],
  blazer: ['Outerwear', 'Jackets'],
  coat: ['Outerwear', 'Coats'],
  swimwear: ['Swim', 'Swimwear'],
  bag: ['Accessories', 'Bags'],
  scarf: ['Accessories', 'Scarves'],
  giftcard: ['Gift Cards', 'Gift Cards'],
};

/** Size chart ids that the app knows. */
const SIZE_CHART: Partial<Record<GarmentKind, string>> = {
  dress: 'dresses',
  blouse: 'tops',
  tshirt: 'tops',
  knit: 'tops',
  sweatshirt: 'tops',
  pants: 'pants',
  jeans: 'jeans',
  shorts: 'shorts-pants',
  skirt: 'skirts',
  blazer: 'tops-jackets',
  coat: 'tops-coats',
  bag: 'accessories',
  scarf: 'accessories',
};

const BADGES: readonly BadgeDefinition[] = [
  { name: 'limitedEdition', rank: 1, text: { en: 'Limited edition', fr: 'Édition limitée' } },
  { name: 'onlineExclusive', rank: 2, text: { en: 'Online exclusive', fr: 'Exclusivité Web' } },
  { name: 'newArrival', rank: 3, text: { en: 'New', fr: 'Nouveau' } },
  { name: 'madeInCanada', rank: 4, text: { en: 'Made in Canada', fr: 'Fait au Canada' } },
  {
    name: 'responsibleFabric',
    rank: 5,
    text: { en: 'Responsible fabric', fr: 'Tissu responsable' },
  },
];

const DAY = 24 * 3600 * 1000;
const SEASON_START = Date.UTC(2026, 11, 7, 5);

type Place = { brand: Brand; styleIndex: number; colourIndex: number };

function makeVariants(
  row: StyleRow,
  productId: string,
  prices: Record<Country, number>,
  cases: Set<string>,
): Variant[] {
  const random = seededRandom(productId);
  const sizes = SIZE_RUNS[row.sizes ?? 'letters'];
  const lengths = row.lengths ? LENGTHS : [undefined];
  return lengths.flatMap((length, lengthIndex) =>
    sizes.map((size, sizeIndex): Variant => {
      const luck = random();
      const willReturn = random() < 0.5;
      const extra = row.dearerSizes?.[sizeIndex] ?? 0;
      let stock = luck < 0.09 ? 0 : luck < 0.2 ? 1 + Math.floor(random() * 3) : 6 + Math.floor(random() * 40);
      if (cases.has('soldOut') || cases.has('restock')) stock = 0;
      else if (cases.has('lastOnes')) stock = sizeIndex % 3 === 1 ? 1 + (sizeIndex % 2) : sizes.length === 1 ? 2 : 0;
      else if (sizes.length === 1) stock = Math.max(stock, 4);
      return {
        sku: `${productId}${lengthIndex}${String(sizeIndex).padStart(2, '0')}`,
        size,
        length,
        prices: { CA: prices.CA + extra, US: prices.US + extra },
        stock,
        isRestock: stock === 0 && !cases.has('soldOut') && (cases.has('restock') || willReturn),
      };
    }),
  );
}

function makeOffer(cases: Set<string>): Offer | undefined {
  if (cases.has('sale')) return { kind: 'sale', percent: PERCENT_OFF.sale };
  if (cases.has('final')) return { kind: 'sale', percent: PERCENT_OFF.final };
  if (cases.has('promotion')) return { kind: 'promotion', percent: PERCENT_OFF.promotion };
  if (cases.has('member')) return { kind: 'member', percent: PERCENT_OFF.member };
  return undefined;
}

function makeProduct(row: StyleRow, style: Style, colour: Colour, key: string, place: Place): ColourProduct {
  const cases = new Set((row.cases?.[key] ?? row.cases?.all ?? '').split(' '));
  const id = `${style.id}${colour.code}`;
  const random = seededRandom(`${id} figures`);
  const prices = { CA: row.price[0], US: row.price[1] };
  const isNew = cases.has('new') || cases.has('early');
  const isBestseller = cases.has('best');
  const age = isNew ? random() * 12 : 20 + random() * 150;
  const offer = makeOffer(cases);
  const isEarly = cases.has('early') || (isNew && random() < 0.4);
  const prefix = PREFIX[place.brand];
  return {
    id,
    style,
    colour,
    variants: makeVariants(row, id, prices, cases),
    prices,
    offer,
    listIds: [
      ...(isNew ? [`${prefix}_new`] : []),
      ...(offer?.kind === 'sale' ? [`${prefix}_sale`] : []),
      ...(offer?.kind === 'member' ? [`${prefix}_member_price`] : []),
      ...(isEarly ? [`${prefix}_early_access`] : []),
    ],
    hasNoListPrice: cases.has('noList') || undefined,
    isNew,
    isFinalSale: cases.has('final'),
    isAlmostGone: cases.has('lastOnes'),
    isBestseller,
    isOnlineExclusive: cases.has('online'),
    badges: [
      ...(row.badges ?? []),
      ...(isNew ? ['newArrival'] : []),
      ...(cases.has('online') ? ['onlineExclusive'] : []),
    ],
    arrival: new Date(SEASON_START - Math.floor(age) * DAY).toISOString(),
    heartCount: isBestseller ? 900 + Math.floor(random() * 2600) : Math.floor(random() ** 2 * 420),
    salesRank: (isBestseller ? 0 : 1000) + place.styleIndex * 10 + place.colourIndex,
    isSearchable: true,
  };
}

function makeStyle(row: StyleRow, brand: Brand, styleIndex: number): Style {
  const id = `${brand === 'kestrine' ? 1 : 2}0${String(styleIndex + 11).padStart(2, '0')}4`;
  const [department, className] = MERCHANDISE[row.kind];
  const isUnisex = row.category.includes('unisex');
  const style: Style = {
    id,
    brand,
    name: { en: row.name[0], fr: row.name[1] },
    description: describeGarment(row, brand),
    kind: row.kind,
    material: row.material,
    drawing: row.drawing,
    categoryIds: [row.category, ...(row.campaign ? [CAMPAIGN[brand]] : [])],
    sizeChartId: row.noSizeChart ? '' : (SIZE_CHART[row.kind] ?? ''),
    department,
    className,
    subClassName: isUnisex ? 'Unisex' : `${row.material[0]!.toUpperCase()}${row.material.slice(1)} ${className}`,
    hasLengths: Boolean(row.lengths),
    colours: [],
  };
  row.colours.split(' ').forEach((key, colourIndex) => {
    const colour = COLOURS.get(key);
    if (!colour) throw new Error(`"${row.name[0]}" comes in an unknown colour: ${key}.`);
    style.colours.push(makeProduct(row, style, colour, key, { brand, styleIndex, colourIndex }));
  });
  return style;
}

/** Creates the gift card of a brand. It has a variant for each amount and each delivery method (e-mail or post). */
function makeGiftCard(id: string, brand: Brand): Style {
  const name = { en: 'Gift Card', fr: 'Carte cadeau' };
  const style: Style = {
    id: `${id}MASTER`,
    brand,
    name,
    description: {
      en: '<p>For the person who knows exactly what they want.</p>',
      fr: '<p>Pour la personne qui sait exactement ce qu’elle veut.</p>',
    },
    kind: 'giftcard',
    material: 'recycled',
    drawing: { cut: 'giftcard', surface: 'matte' },
    categoryIds: [`${PREFIX[brand]}_accessories`],
    sizeChartId: '',
    department: 'Gift Cards',
    className: 'Gift Cards',
    subClassName: 'Gift Cards',
    hasLengths: false,
    colours: [],
  };
  const colour = COLOURS.get(brand === 'kestrine' ? 'forest' : 'bubblegum')!;
  style.colours.push({
    id,
    style,
    colour,
    variants: (['EGC', 'CGC'] as const).flatMap((cardType) =>
      [25, 50, 100].map((amount) => ({
        sku: `${id}-${cardType}-${amount}`,
        size: String(amount),
        cardType,
        prices: { CA: amount, US: amount },
        stock: 100000,
        isRestock: false,
      })),
    ),
    prices: { CA: 25, US: 25 },
    hasNoListPrice: true,
    listIds: [],
    isNew: false,
    isFinalSale: false,
    isAlmostGone: false,
    isBestseller: false,
    isOnlineExclusive: false,
    badges: [],
    arrival: new Date(SEASON_START - 400 * DAY).toISOString(),
    heartCount: 0,
    salesRank: 100000,
    isSearchable: false,
  });
  return style;
}

export function createCatalogue(): Catalogue {
  const styles = [
    ...KESTRINE_STYLES.map((row, index) => makeStyle(row, 'kestrine', index)),
    ...TOVRIN_STYLES.map((row, index) => makeStyle(row, 'tovrin', index)),
    makeGiftCard('KSTGIFTCARD', 'kestrine'),
    makeGiftCard('TOVGIFTCARDCA', 'tovrin'),
    makeGiftCard('TOVGIFTCARDUS', 'tovrin'),
  ];
  const products = shopOrder(styles);
  return {
    products,
    productById: new Map(products.map((product) => [product.id, product])),
    styleById: new Map(styles.map((style) => [style.id, style])),
    variantBySku: new Map(
      products.flatMap((product) => product.variants.map((variant) => [variant.sku, { variant, product }])),
    ),
    badges: [...BADGES],
  };
}

/** Lists the first colour of every style, then the second colours and so on, so that product lists look varied. */
function shopOrder(styles: readonly Style[]): ColourProduct[] {
  const steps = Math.max(...styles.map((style) => style.colours.length));
  const mixed = [...styles].sort((a, b) => seededRandom(a.id)() - seededRandom(b.id)());
  return [...Array(steps).keys()].flatMap((step) => mixed.flatMap((style) => style.colours[step] ?? []));
}
