import type { StockLevelStatus } from '@/constants/products';

// --- What the shop sends. Attributes of its own begin with "c_"; two of them hold JSON as text.

export interface ShopVariant {
  product_id: string;
  price?: number;
  variation_values: { color?: string; size?: string; length?: string; cardType?: string };
}

export interface ShopVariationAttribute {
  id: string;
  values?: { value: string; name?: string }[];
}

export interface ShopImageGroup {
  view_type: string;
  variation_attributes?: { id: string; values?: { value: string }[] }[];
  images?: { dis_base_link?: string }[];
}

export interface ShopPromotion {
  promotion_id: string;
  promotional_price?: number;
  callout_msg?: string;
}

/** One colour of a product, as the product lists them all. */
export interface ShopColor {
  colorId: string;
  productId: string;
  colorName: string;
  isRestock: boolean;
  isSelectable: boolean;
}

/** A badge is on the product when its attribute is set: "c_" and the badge's name. */
export type BadgeAttributes = { [attribute: `c_${string}`]: unknown };

/** What products and search hits say alike. */
interface ShopProductFacts extends BadgeAttributes {
  brand?: string;
  price?: number;
  price_max?: number;
  c_listprice?: number;
  /** JSON text of `ProductPrices`. */
  c_prices?: string;
  primary_category_id?: string;
  c_sizeChartID?: string;
  c_isAlmostGone?: boolean;
  c_isBestseller?: boolean;
  c_isFinalSale?: boolean;
  c_heart_count?: number;
  c_heart_count_display?: string;
  c_arrivalDate?: string;
  c_refinementColor?: string;
  c_departmentName?: string;
  c_className?: string;
  c_subClassName?: string;
}

/** A colour of a product with everything that the product page shows. */
export interface ShopProduct extends ShopProductFacts {
  id: string;
  name?: string;
  long_description?: string;
  master?: { master_id: string };
  variants?: ShopVariant[];
  variation_attributes?: ShopVariationAttribute[];
  variation_values?: Record<string, string>;
  image_groups?: ShopImageGroup[];
  product_promotions?: ShopPromotion[];
  inventory?: { stock_level: number };
  price_after_item_discount?: number;
  c_isGiftCard?: boolean;
  c_isEGiftCard?: boolean;
  /** Of a gift card: one of `GiftCardType`. */
  c_cardType?: string;
  c_isSale?: boolean;
  c_activePromotionId?: string;
  c_color?: string;
  /** Of one size only. */
  c_size?: string;
  c_length?: string;
  c_colorInv?: ShopColor[];
  /** JSON text: the stock of every size. */
  c_variant_inventories?: string;
  c_isNew?: boolean;
  c_isOnlineExclusive?: boolean;
  c_showPercentOff?: boolean;
  c_percentOff?: string;
  c_videoId?: string;
}

/** The shop leaves out those that it doesn't have; without any there is no list. */
export interface ShopProductResult {
  data?: ShopProduct[];
}

/** Frequently changing values: refreshed separately. */
export interface ShopAvailability {
  c_variant_inventories?: string;
  c_heart_count?: number;
  c_heart_count_display?: string;
  c_arrivalDate?: string;
}

export interface ShopSearchHit extends ShopProductFacts {
  product_id: string;
  product_name?: string;
  image?: { link?: string };
  c_promotionalPrice?: number;
  c_promotionCalloutMsg?: string;
  c_masterProductID?: string;
}

interface ShopRefinementValue {
  label: string;
  value: string;
  hit_count?: number;
}

/** Body of a product search. Without a hit there is no list. */
export interface ShopSearchResult {
  total?: number;
  hits?: ShopSearchHit[];
  refinements?: { attribute_id: string; label?: string; values?: unknown }[];
}

// --- What the app works with

export interface BadgeDefinition {
  name: string;
  rank: number;
  badgeText: string;
}

export interface PriceLine {
  value: number;
  /** A price that does not apply is struck through. */
  applied: boolean;
  visible: boolean;
}

/** Prices of a product by kind; other kinds than these may be there too. */
export interface ProductPrices {
  list?: PriceLine;
  sales?: PriceLine;
  promo?: PriceLine;
  loyalty?: PriceLine;
  [kind: string]: PriceLine | undefined;
}

export interface SkuInventory {
  stockLevel: number;
  stockStatus: StockLevelStatus;
  /** Expected back in stock. */
  isRestock: boolean;
}

/** What a reduced size costs, and what it cost before. */
export type SizePrices = Pick<Product, 'listPrice' | 'salePrice' | 'promotionPrice' | 'c_prices'>;

/** One size of one colour, and of one length where the product has lengths. */
export interface ProductSku {
  /** What goes into the bag. */
  skuId: string;
  price?: number;
  color?: string;
  size: { value: string; label?: string };
  inventory?: SkuInventory;
}

/** By length. */
export type SkusByLength = Record<string, ProductSku[]>;

export interface ProductColor {
  productId: string;
  color: string;
  colorName: string;
  swatchUrl?: string;
  isRestock: boolean;
  isOrderable: boolean;
}

export interface ProductLength {
  name: string;
  value: string;
}

/** One colour of a product. */
export interface Product {
  brand?: string;
  variants: ShopVariant[];
  variationAttributes?: ShopVariationAttribute[];
  /** The colour's own id, also when the product was asked for by another one. */
  id: string;
  /** The id in the shop's response; the wishlist uses this one. */
  actualId: string;
  masterProductId: string;
  name?: string;
  /** HTML */
  description?: string;
  listPrice?: number;
  salePrice?: number;
  c_prices?: ProductPrices;
  /** Highest price, when the sizes differ. */
  priceMax?: number;
  /** What each size costs, by its id, when they differ. */
  sizePrices?: Record<string, SizePrices> | 'awaited';
  colorCode?: string;
  colorName?: string;
  hasLengths: boolean;
  /** By length when the product has lengths. */
  skus: ProductSku[] | SkusByLength;
  lengths?: ProductLength[];
  images?: string[];
  colors: ProductColor[];
  variationValues?: Record<string, string>;
  newArrival?: boolean;
  webOnly?: boolean;
  finalSale: boolean;
  percentOff?: string;
  showPercentOff?: boolean;
  promotions?: ShopPromotion[];
  promotionPrice?: number;
  promotionText?: string;
  videoId?: string;
  badges: BadgeDefinition[];
  primaryCategoryId: string;
  sizeChartId: string;
  heartCount: number;
  heartCountDisplay: string;
  isAlmostGone?: boolean;
  refinementColor?: string;
  departmentName?: string;
  className?: string;
  subClassName?: string;
  isBestseller?: boolean;
  /** Arrival date, shown beside list prices in the United States. Begins with one character too many. */
  listPriceDate?: string;
  /** The text from which `skus` have their stock. */
  c_variant_inventories?: string;
}

/** A product in a list or among search suggestions. */
export interface ProductListItem {
  listPrice?: number;
  salePrice?: number;
  priceMax?: number;
  c_promotionalPrice?: number;
  isAlmostGone?: boolean;
  isBestseller?: boolean;
  name?: string;
  productId: string;
  masterProductId?: string;
  promotionText?: string;
  image: string;
  badges?: BadgeDefinition[];
  finalSale?: boolean;
  primaryCategoryId?: string;
  sizeChartId?: string;
  brand?: string;
  /** How many customers like it, updated optimistically. */
  heartCount: number;
  /** The shop's short text for large counts, such as "1.2K". */
  heartCountDisplay: string;
  c_departmentName?: string;
  c_className?: string;
  c_subClassName?: string;
  c_refinementColor?: string;
  c_prices?: ProductPrices;
  listPriceDate?: string;
  /** All colours of the product, for lists that know them. The product search doesn't tell them. */
  colors?: ProductColor[];
}

/** Refinements that the shop offers for a list, by attribute. */
export type RefinementFilters = Record<string, { label: string; values: ShopRefinementValue[] }>;

/** Chosen values by attribute. */
export type ChosenRefinements = Record<string, string[]>;

/** The list in which a product was found, as events name it. */
export interface ProductListName {
  id?: string;
  name?: string;
}
