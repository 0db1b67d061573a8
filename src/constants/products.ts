/** Letter sizes in display order. The two combined sizes come last. */
export const SIZES: readonly string[] = ['XXS', 'XS', 'S', 'M', 'L', 'XL', 'XS/S', 'M/L'];

export const SKU_LENGTHS = { SHORT: 'Short', REGULAR: 'Regular', LONG: 'Long' } as const;

/** Types of image groups. */
export const IMAGE_FORMAT = { LARGE: 'large', MEDIUM: 'medium', SMALL: 'small', SWATCH: 'swatch' } as const;
/** Size in which large pictures are requested, in pixels. */
export const IMAGE_DIMENSIONS = { WIDTH: 666, HEIGHT: 1000 } as const;

export enum StockLevelStatus {
  Available,
  LimitedStock,
  OutOfStock,
}

export const RECOMMENDATION_TYPE = { CROSS_SELL: 1, UP_SELL: 2 } as const;

/** Types of a customer's product lists in the shop API. */
export const ProductListType = {
  WishList: 'wish_list',
  GiftRegistry: 'gift_registry',
  ShoppingList: 'shopping_list',
  Custom1: 'custom_1',
  Custom2: 'custom_2',
  Custom3: 'custom_3',
} as const;

/** Changes of the wishlist. */
export const EventType = { ADD: 'add', REMOVE: 'remove' } as const;

/** Sort orders of the product search. */
export const SearchSort = {
  New: 'sort_newly_added',
  Ascending: 'price-low-to-high',
  Descending: 'price-high-to-low',
  Bestsellers: 'sort_best_sellers',
  Likes: 'most-liked',
} as const;
export type SearchSort = (typeof SearchSort)[keyof typeof SearchSort];
