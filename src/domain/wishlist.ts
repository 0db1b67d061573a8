import type {
  BadgeDefinition,
  Product,
  ProductColor,
  ProductListItem,
  ProductPrices,
  ShopVariant,
  ShopVariationAttribute,
} from './product';

/** Where a product is put on the wishlist. */
export const AddFrom = { CART: 'Cart', PDP: 'PDP', LOGIN: 'Login', PLP: 'PLP' } as const;
export type AddFrom = (typeof AddFrom)[keyof typeof AddFrom];

/** One line of the customer's list. */
export interface WishlistEntry {
  /** The shop's id of the line. Absent until the shop has taken it. */
  id?: string;
  /** What is listed: a sku, or a colour without a chosen size. */
  productId: string;
  /** The colour whose heart is filled. */
  displayId: string;
}

/** A listed product with what its card shows. Of a product that the shop no longer delivers it has only the ids. */
export interface WishlistItemRecord {
  /** The listed id, as `productId`. */
  id?: string;
  productId?: string;
  brand?: string;
  name?: string;
  color?: string;
  colorDesc?: string;
  size?: string;
  length?: string;
  listPrice?: number;
  salePrice?: number;
  promotionPrice?: number;
  priceMax?: number;
  c_prices?: ProductPrices;
  imageUrl?: string;
  isGiftCard?: boolean;
  inStock?: boolean;
  isRestock?: boolean;
  isColorInStock?: boolean;
  colorsInStock?: ProductColor[];
  hasLength?: boolean;
  skus?: Product['skus'];
  variants?: ShopVariant[];
  variationAttributes?: ShopVariationAttribute[];
  heartCount?: number;
  badges?: BadgeDefinition[];
  isFinalSale?: boolean;
}

/** A line of the bag on its way to the wishlist. */
export interface MovedCartItem {
  /** The line's own id: it leaves the bag once the wishlist has the product. */
  item_id: string;
  /** The sku. */
  productId: string;
  name?: string;
  brand?: string;
  c_refinementColor?: string;
  price?: number;
  c_className?: string;
  c_subClassName?: string;
  c_departmentName?: string;
  /** The colour. */
  c_variationGroupId?: string;
}

/** Whatever has a heart: the events read name and prices from it. */
export type ProductLike = Product | ProductListItem | WishlistItemRecord;
