import type { GarmentDrawing } from '../pictures/garments';

export type Brand = 'kestrine' | 'tovrin';
export type Country = 'CA' | 'US';
export type Language = 'en' | 'fr';
export type Text = Record<Language, string>;

/** One size (and length) of one colour: what goes into a bag. */
export type Variant = {
  sku: string;
  size: string;
  length?: string;
  /** Gift cards only: "EGC" by e-mail, "CGC" by post. */
  cardType?: 'EGC' | 'CGC';
  /** Regular price of this size, where sizes differ; else that of the style. */
  prices: Record<Country, number>;
  /** Units left; sales take from it. */
  stock: number;
  /** Expected back: shoppers may ask for a message. */
  isRestock: boolean;
};

/** What a reduction does to the regular price. Members' prices are for signed-in members only. */
export type Offer = { kind: 'sale' | 'promotion' | 'member'; percent: number };

/** All colours of one design. */
export type Style = {
  id: string;
  brand: Brand;
  name: Text;
  /** HTML. */
  description: Text;
  kind: GarmentKind;
  material: Material;
  drawing: GarmentDrawing;
  /** Most specific one first. */
  categoryIds: string[];
  sizeChartId: string;
  department: string;
  className: string;
  subClassName: string;
  hasLengths: boolean;
  colours: ColourProduct[];
};

/** One colour of a style: what lists show and product pages open. */
export type ColourProduct = {
  id: string;
  style: Style;
  colour: Colour;
  variants: Variant[];
  prices: Record<Country, number>;
  offer?: Offer;
  /** Lists such as new arrivals, beside the categories of the style. */
  listIds: string[];
  /** The shop names no regular price. */
  hasNoListPrice?: boolean;
  isNew: boolean;
  isFinalSale: boolean;
  isAlmostGone: boolean;
  isBestseller: boolean;
  isOnlineExclusive: boolean;
  /** Names of badge definitions. */
  badges: string[];
  /** Day of arrival, ISO 8601 with time. */
  arrival: string;
  /** Wishlists that hold it; changes with them. */
  heartCount: number;
  /** Place among the best sold, from 1. */
  salesRank: number;
  /** Gift cards open from their own screen, never from a list. */
  isSearchable: boolean;
};

export type GarmentKind =
  | 'dress'
  | 'blouse'
  | 'tshirt'
  | 'knit'
  | 'pants'
  | 'jeans'
  | 'skirt'
  | 'shorts'
  | 'blazer'
  | 'coat'
  | 'sweatshirt'
  | 'swimwear'
  | 'bag'
  | 'scarf'
  | 'giftcard';

export type Material =
  'cotton' | 'linen' | 'wool' | 'cashmere' | 'silk' | 'viscose' | 'denim' | 'leather' | 'jersey' | 'recycled';

export type ColourFamily =
  | 'Black'
  | 'White'
  | 'Beige'
  | 'Brown'
  | 'Grey'
  | 'Blue'
  | 'Green'
  | 'Red'
  | 'Pink'
  | 'Purple'
  | 'Yellow'
  | 'Orange'
  | 'Multi';

export type Colour = { code: string; name: Text; hex: string; family: ColourFamily };

export type Category = {
  id: string;
  name: Text;
  /** Absent on the root of the catalogue. */
  parentId?: string;
  /** Hidden ones can be opened by id only. */
  isInMenu: boolean;
  childIds: string[];
};

export type Categories = {
  byId: Map<string, Category>;
  /** What the first page of the shop tab lists, in order. */
  top: Record<Brand, string[]>;
  /** From the root down to the category itself. */
  pathTo(id: string): Category[];
};

export type BadgeDefinition = { name: string; rank: number; text: Text };

export type Catalogue = {
  /** Every colour product of both brands, in shop order. */
  products: ColourProduct[];
  /** By colour product id. */
  productById: Map<string, ColourProduct>;
  styleById: Map<string, Style>;
  variantBySku: Map<string, { variant: Variant; product: ColourProduct }>;
  badges: BadgeDefinition[];
};

export type Hours = Record<'mon' | 'tue' | 'wed' | 'thu' | 'fri' | 'sat' | 'sun', { open: string; close: string }>;

export type Store = {
  id: string;
  brands: Brand[];
  mall: string;
  address1: string;
  address2: string;
  city: string;
  state: string;
  country: Country;
  postalCode: string;
  phone: string;
  latitude: number;
  longitude: number;
  hours: Hours;
  canShipToStore: boolean;
  canPickUp: boolean;
};
