// Response types of the content backend, with the queried fields only. Fields that editors leave empty are missing.

export const BlockHeight = { Short: 'Short', Tall: 'Tall' } as const;
export type BlockHeight = keyof typeof BlockHeight;

export const BlockSize = { ExtraSmall: 'ExtraSmall', Large: 'Large', Medium: 'Medium', Small: 'Small' } as const;
export type BlockSize = keyof typeof BlockSize;

export const Storefront = { Kestrine: 'Kestrine', Tovrin: 'Tovrin' } as const;
export type Storefront = keyof typeof Storefront;

export const TextAlignHorizontal = { Center: 'Center', Left: 'Left', Right: 'Right' } as const;
export type TextAlignHorizontal = keyof typeof TextAlignHorizontal;

export const TextAlignVertical = { Bottom: 'Bottom', Middle: 'Middle', Top: 'Top' } as const;
export type TextAlignVertical = keyof typeof TextAlignVertical;

export const TextColor = { Dark: 'Dark', Light: 'Light' } as const;
export type TextColor = keyof typeof TextColor;

export const TextSize = { Large: 'Large', Medium: 'Medium', Small: 'Small' } as const;
export type TextSize = keyof typeof TextSize;

/** Result of validating a checkout address. */
export const ValidationStatus = {
  CloseMatch: 'CLOSE_MATCH',
  FullMatch: 'FULL_MATCH',
  InvalidMatch: 'INVALID_MATCH',
  PartialMatch: 'PARTIAL_MATCH',
  StateMismatch: 'STATE_MISMATCH',
  UndeliverableAddress: 'UNDELIVERABLE_ADDRESS',
} as const;
export type ValidationStatus = (typeof ValidationStatus)[keyof typeof ValidationStatus];

interface Named {
  id?: string;
  name?: string;
}

interface CategoryLink extends Named {
  __typename: 'CategoryLinkModel';
  categoryId?: string;
  categoryName?: string;
}
interface ExternalLink extends Named {
  __typename: 'ExternalLinkModel';
  url?: string;
  text?: string;
}
interface ProductLink extends Named {
  __typename: 'ProductLinkModel';
  productId?: string;
}
interface ScreenLink extends Named {
  __typename: 'ScreenLinkModel';
  screenId?: string;
}
export type ContentLink = CategoryLink | ExternalLink | ProductLink | ScreenLink;

export interface Cta {
  title?: string;
  preTitle?: string;
  description?: string;
  ctaLinkText?: string;
  gradient?: boolean;
  underline?: boolean;
  textAlignHorizontal?: TextAlignHorizontal;
  textAlignVertical?: TextAlignVertical;
  textColor?: TextColor;
  link?: ContentLink;
}

export interface CarouselItem extends Named {
  backgroundColor?: string;
  backgroundMedia?: string;
  /** Set if the item is a video. */
  brightcoveId?: string;
  ctas?: Cta[];
}

/** The product of a carousel tile. In `additionalProperties`, the value of "prices" is `ProductPrices` as JSON text. */
export interface ContentProduct {
  brand?: string;
  name?: string;
  price?: number;
  additionalProperties?: { key: string; value?: { value?: string; values?: string[] } }[];
  variationAttrOrderableColorCount?: number;
  imageGroups?: { images?: { link?: string }[] }[];
}

export interface HeroCarouselBlock extends Named {
  __typename: 'HeroCarouselModel';
  size?: BlockSize;
  isGuestCarousel?: boolean;
  items?: CarouselItem[];
}
export interface PanelBlock extends Named {
  __typename: 'PanelModel';
  backgroundColor?: string;
  backgroundMedia?: string;
  size?: BlockSize;
  ctas?: Cta[];
}
export interface BannerBlock extends Named {
  __typename: 'BannerModel';
  backgroundColor?: string;
  backgroundMedia?: string;
  cta?: ContentLink;
  height?: BlockHeight;
  shadowEffect?: boolean;
  text?: string;
  textAlignHorizontal?: TextAlignHorizontal;
  textAlignVertical?: TextAlignVertical;
  textColor?: TextColor;
  textSize?: TextSize;
  underlineCta?: boolean;
}
export interface ProductCarouselBlock extends Named {
  __typename: 'ProductCarouselModel';
  title?: string;
  size?: BlockSize;
  isGuestCarousel?: boolean;
  items?: (ProductLink & { product?: ContentProduct })[];
}
export interface FooterBlock extends Named {
  __typename: 'FooterModel';
  items?: { link?: ExternalLink }[];
}
export interface SocialMediaBlock extends Named {
  __typename: 'SocialMediaModel';
}
export interface CategoryListBlock extends Named {
  __typename: 'CategoryListModel';
  items?: ContentLink[];
}

export type HomeBlock =
  HeroCarouselBlock | PanelBlock | BannerBlock | ProductCarouselBlock | FooterBlock | SocialMediaBlock;

export interface ContentScreen<Block> {
  id?: string;
  languageCode?: string;
  blocks?: Block[];
}

export interface Changeset {
  id: string;
  name: string;
  savedAt: string;
}

export interface ContentFlag {
  key: string;
  enabled: boolean;
  name?: string;
  variables?: { key: string; value?: string }[];
}
