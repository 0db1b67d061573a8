/**
 * Paths of the drawn pictures, without the sandbox's own address (`addressOf(request)`).
 * Any of them takes `?sw=400&sh=600` (width, height; one alone keeps the picture's shape).
 */
/**
 * `worn` is the picture of lists; `look` shows the whole outfit, `front` the garment alone, `small`
 * is a `worn` picture for bags and search rows.
 */
export type ProductView = 'worn' | 'look' | 'front' | 'back' | 'detail' | 'small' | 'swatch';

export const productPicture = (productId: string, view: ProductView = 'worn') =>
  `/pictures/products/${productId}/${view}.jpg`;

/** A customer's own photo of a product. */
export const reviewPicture = (productId: string, photo: string) => `/pictures/reviews/${productId}/${photo}.jpg`;

/** Round-cropped by stories, wide or tall elsewhere: the garment stays in the middle. */
export const categoryPicture = (categoryId: string) => `/pictures/categories/${categoryId}.jpg`;

/**
 * Scenes for panels, banners and carousels, composed for the size asked for. Tall ones leave their
 * lower third to white text, wide ones one half to text that suits the wall.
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
