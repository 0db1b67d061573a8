/**
 * Paths of the generated pictures. Add the server's address (`addressOf(request)`) in front. All of them accept a size,
 * as in `?sw=400&sh=600` (width and height). With only one of the two, the picture keeps its aspect ratio.
 */

/**
 * `worn` is the picture for product lists. `look` shows the whole outfit, `front` only the garment. `small` is a
 * smaller `worn` picture for the wishlist.
 */
export type ProductView = 'worn' | 'look' | 'front' | 'back' | 'detail' | 'small' | 'swatch';

export const productPicture = (productId: string, view: ProductView = 'worn') =>
  `/pictures/products/${productId}/${view}.jpg`;

/** A customer's own photo of a product. */
export const reviewPicture = (productId: string, photo: string) => `/pictures/reviews/${productId}/${photo}.jpg`;

export const categoryPicture = (categoryId: string) => `/pictures/categories/${categoryId}.jpg`;

/**
 * Scenes for panels, banners and carousels. Their composition depends on the requested size: tall pictures have room
 * for white text at the bottom, wide ones for text in one half.
 */
export const SCENES = [
  'new-season',
  'dresses',
  'linen',
  'denim',
  'knitwear',
  'tailoring',
  'outerwear',
  'swim',
  'accessories',
  'sale',
  'members',
  'gift-cards',
  'knit-border',
] as const;
export type Scene = (typeof SCENES)[number];

export const scenePicture = (brand: 'kestrine' | 'tovrin', scene: Scene) => `/pictures/scenes/${brand}/${scene}.jpg`;
