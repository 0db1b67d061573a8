/** Source of a visual search: the customer's own picture, or one of the shop's pictures. */
export const syteProductViewSource = { Camera: 'camera', Discovery: 'discovery_button' } as const;

/** Entry points of the visual search: the gallery screen, which also offers the camera, or a product's picture. */
export const SyteTags = {
  CAMERA: syteProductViewSource.Camera,
  DISCOVERY_BUTTON: syteProductViewSource.Discovery,
} as const;

/** How the customer opened the visual search. */
export interface SyteEntry {
  tag: (typeof SyteTags)[keyof typeof SyteTags];
  /** Position of the pressed button, such as "search-bar". */
  placement: string;
  /** Id of the product whose picture is used for the search. */
  sku?: string;
}

/** Position of an opened product in the visual-search results. */
export interface SyteEventInfo {
  syteEventSource: (typeof syteProductViewSource)[keyof typeof syteProductViewSource];
  /** Starts at 0. */
  position: number;
}

/** A point in a picture, as fractions of its width and height, measured from the top left corner. */
export type PicturePoint = [x: number, y: number];

/** An item that the visual-search service has found in a picture. */
export interface SyteBound {
  /** Top left corner. */
  b0: PicturePoint;
  /** Bottom right corner. */
  b1: PicturePoint;
  center: PicturePoint;
  /** Query parameters for requesting products similar to this item. `crop` identifies the item within its picture. */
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
  /** In English notation, such as "$29.99". */
  price: string;
  originalPrice?: string;
  original_data?: Partial<Record<string, string>>;
}

/** Price brackets of the filter, from low to high. Upper bounds are inclusive. */
export const PriceBracket = {
  ZeroToTwenty: '$0 - $20',
  TwentyToForty: '$20 - $40',
  FortyToSixty: '$40 - $60',
  SixtyToEighty: '$60 - $80',
  EightyToHundred: '$80 - $100',
  HundredPlus: '$100 +',
} as const;
export type PriceBracket = (typeof PriceBracket)[keyof typeof PriceBracket];

/** A product that looks similar to an item in the picture. */
export interface SyteOffer extends OfferedProduct {
  floatPrice: number;
  priceBracket: PriceBracket;
  /** Size names in the app's language. */
  localizedSizeArray: string[];
}

export const FilterType = { size: 'size', price: 'price', color: 'color', brand: 'brand' } as const;
export type FilterType = (typeof FilterType)[keyof typeof FilterType];

/** One option of a filter. */
export interface SyteFilter {
  type: FilterType;
  name: string;
  /** Number of search results that match this option. */
  count: number;
}

export const SortOption = { MostSimilar: 'MostSimilar', LowToHigh: 'LowToHigh', HighToLow: 'HighToLow' } as const;
export type SortOption = (typeof SortOption)[keyof typeof SortOption];

/** Sample pictures for trying out the visual search. */
export interface InspirationGallery {
  hero_image: string;
  gallery_images: string[];
}
