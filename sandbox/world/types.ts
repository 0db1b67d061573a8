import type { GarmentDrawing } from '../pictures/garments';

export type Brand = 'kestrine' | 'tovrin';
export type Country = 'CA' | 'US';
export type Language = 'en' | 'fr';
export type Text = Record<Language, string>;

/** A size (and length) of a product in one colour. Baskets contain variants. */
export type Variant = {
  sku: string;
  size: string;
  length?: string;
  /** Gift cards only: "EGC" is sent by e-mail, "CGC" by post. */
  cardType?: 'EGC' | 'CGC';
  /** Regular price of this size. Most sizes have the same price as the style. */
  prices: Record<Country, number>;
  /** Units in stock. Orders reduce this number. */
  stock: number;
  /** Whether a sold-out size will be restocked, so that customers can request an e-mail. */
  isRestock: boolean;
};

/** A discount on the regular price. The kind "member" applies only to signed-in members. */
export type Offer = { kind: 'sale' | 'promotion' | 'member'; percent: number };

/** A design with all its colours. */
export type Style = {
  id: string;
  brand: Brand;
  name: Text;
  /** Contains HTML. */
  description: Text;
  kind: GarmentKind;
  material: Material;
  drawing: GarmentDrawing;
  /** The main category, then the hidden campaign category if the style belongs to it. */
  categoryIds: string[];
  sizeChartId: string;
  department: string;
  className: string;
  subClassName: string;
  hasLengths: boolean;
  colours: ColourProduct[];
};

/** A style in one colour. Product lists and product pages show colours as separate products. */
export type ColourProduct = {
  id: string;
  style: Style;
  colour: Colour;
  variants: Variant[];
  prices: Record<Country, number>;
  offer?: Offer;
  /** Special lists, such as new arrivals, in addition to the categories of the style. */
  listIds: string[];
  /** Whether the shop's response for the product lacks a list price. */
  hasNoListPrice?: boolean;
  isNew: boolean;
  isFinalSale: boolean;
  isAlmostGone: boolean;
  isBestseller: boolean;
  isOnlineExclusive: boolean;
  /** Names of badges, see `BadgeDefinition`. */
  badges: string[];
  /** Date of arrival in ISO 8601 format, with time. */
  arrival: string;
  /** Number of wishlists that contain the product. */
  heartCount: number;
  /** Position among the best sellers. The lowest number sells best. */
  salesRank: number;
  /** False for gift cards, which have a screen of their own and never appear in product lists. */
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
  /** Undefined for the root category. */
  parentId?: string;
  /** False for hidden categories, which can be opened only by id. */
  isInMenu: boolean;
  childIds: string[];
};

export type Categories = {
  byId: Map<string, Category>;
  /** Ids of the categories on the first page of the shop tab, in order. */
  top: Record<Brand, string[]>;
  /** Returns the path from the root to the category, including the category itself. */
  pathTo(id: string): Category[];
};

export type BadgeDefinition = { name: string; rank: number; text: Text };

export type Catalogue = {
  /** Every colour product of both brands, in shop order. */
  products: ColourProduct[];
  /** Colour products by id. */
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
