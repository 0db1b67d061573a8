import type {
  BadgeDefinition,
  Product,
  ProductColor,
  ProductListItem,
  ProductPrices,
  ShopVariant,
  ShopVariationAttribute,
} from './product';

/** The part of the app from which a product was added to the wishlist. */
export const AddFrom = { CART: 'Cart', PDP: 'PDP', LOGIN: 'Login', PLP: 'PLP' } as const;
export type AddFrom = (typeof AddFrom)[keyof typeof AddFrom];

/** A line of the customer's wishlist. */
export interface WishlistEntry {
  /** The shop's id of the line. Missing until the shop has saved the line. */
  id?: string;
  /** The id that the wishlist contains: a sku, or the id of a colour if no size was chosen. */
  productId: string;
  /** The id of the product in this colour. The app shows a filled heart on products with this id. */
  displayId: string;
}

/** A product with the details that the wishlist shows. If the shop no longer has the product, only the ids are set. */
export interface WishlistItemRecord {
  /** The sku in the wishlist, or the id of a colour if no size was chosen. */
  id?: string;
  /** The sku to buy while the item is being moved to the bag. At all other times, the same value as `id`. */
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

/** A line of the bag that is being moved to the wishlist. */
export interface MovedCartItem {
  /** Id of the line in the bag. The line is removed after the product has been added to the wishlist. */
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
  /** Id of the product in this colour. */
  c_variationGroupId?: string;
}

/** Any product that can be added to the wishlist. Analytics events read name and prices from the object. */
export type ProductLike = Product | ProductListItem | WishlistItemRecord;
