/** Where a visual-search result came from: a picture of the customer's own, or that of a product. */
export const syteProductViewSource = { Camera: 'camera', Discovery: 'discovery_button' } as const;

/** Ways into the visual search: its gallery, or the picture of a product. */
export const SyteTags = {
  CAMERA: syteProductViewSource.Camera,
  DISCOVERY_BUTTON: syteProductViewSource.Discovery,
} as const;

/** How a search was entered. */
export interface SyteEntry {
  tag: (typeof SyteTags)[keyof typeof SyteTags];
  /** The place of the button, such as "search-bar". */
  placement: string;
  /** Of the product whose picture is searched. */
  sku?: string;
}

/** Where in a visual-search result a product was opened. */
export interface SyteEventInfo {
  syteEventSource: (typeof syteProductViewSource)[keyof typeof syteProductViewSource];
  /** From 0. */
  position: number;
}

/** A place in a picture, as fractions of its width and height from the top left corner. */
export type PicturePoint = [x: number, y: number];

/** An item that the visual-search service has found in a picture. */
export interface SyteBound {
  /** Top left corner. */
  b0: PicturePoint;
  /** Bottom right corner. */
  b1: PicturePoint;
  center: PicturePoint;
  /** What to ask the service with for products like this item. `crop` tells the items of a picture apart. */
  offers: Record<string, string>;
}

/** The part of a picture to search in, as fractions of its width and height. */
export interface SyteCrop {
  left: number;
  top: number;
  /** The right edge, not the width. */
  width: number;
  /** The bottom edge, not the height. */
  height: number;
}

/** A product that the visual-search service offers. */
export interface OfferedProduct {
  id: string;
  sku: string;
  imageUrl: string;
  /** In English, such as "$29.99". */
  price: string;
  originalPrice?: string;
  original_data?: Partial<Record<string, string>>;
}

/** Price brackets of the filter, from low to high. Each upper bound belongs to the lower bracket. */
export const PriceBracket = {
  ZeroToTwenty: '$0 - $20',
  TwentyToForty: '$20 - $40',
  FortyToSixty: '$40 - $60',
  SixtyToEighty: '$60 - $80',
  EightyToHundred: '$80 - $100',
  HundredPlus: '$100 +',
} as const;
export type PriceBracket = (typeof PriceBracket)[keyof typeof PriceBracket];

/** A product that looks like an item of the picture. */
export interface SyteOffer extends OfferedProduct {
  floatPrice: number;
  priceBracket: PriceBracket;
  /** Names of its sizes in the app's language. */
  localizedSizeArray: string[];
}

export const FilterType = { size: 'size', price: 'price', color: 'color', brand: 'brand' } as const;
export type FilterType = (typeof FilterType)[keyof typeof FilterType];

/** One option of a filter. */
export interface SyteFilter {
  type: FilterType;
  name: string;
  /** How often it occurs among all results of the search. */
  count: number;
}

export const SortOption = { MostSimilar: 'MostSimilar', LowToHigh: 'LowToHigh', HighToLow: 'HighToLow' } as const;
export type SortOption = (typeof SortOption)[keyof typeof SortOption];

/** Pictures to try the visual search with. */
export interface InspirationGallery {
  hero_image: string;
  gallery_images: string[];
}
