// Response types of the content backend, limited to the queried fields.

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

/** How well an address of the checkout is known. */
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
  categoryId: string;
  categoryName: string;
}
interface ExternalLink extends Named {
  __typename: 'ExternalLinkModel';
  url: string;
  text?: string;
}
interface ProductLink extends Named {
  __typename: 'ProductLinkModel';
  productId: string;
}
interface ScreenLink extends Named {
  __typename: 'ScreenLinkModel';
  screenId: string;
}
export type ContentLink = CategoryLink | ExternalLink | ProductLink | ScreenLink;

export interface Cta {
  title?: string | null;
  preTitle?: string | null;
  description?: string | null;
  ctaLinkText?: string | null;
  gradient?: boolean | null;
  underline?: boolean | null;
  textAlignHorizontal?: TextAlignHorizontal | null;
  textAlignVertical?: TextAlignVertical | null;
  textColor?: TextColor | null;
  link?: ContentLink | null;
}

export interface CarouselItem extends Named {
  backgroundColor?: string | null;
  backgroundMedia?: string | null;
  /** Marks a video. */
  brightcoveId?: string | null;
  ctas?: Cta[] | null;
}

/** The product of a carousel tile. The value of "prices" is a JSON text of its price lines. */
export interface ContentProduct {
  brand?: string;
  name?: string;
  price?: number;
  additionalProperties?: { key: string; value: { value?: string; values?: string[] } | null }[] | null;
  variationAttrOrderableColorCount?: number;
  imageGroups?: { images: { link: string }[] }[] | null;
}

export interface HeroCarouselBlock extends Named {
  __typename: 'HeroCarouselModel';
  size?: BlockSize | null;
  isGuestCarousel?: boolean | null;
  items?: CarouselItem[] | null;
}
export interface PanelBlock extends Named {
  __typename: 'PanelModel';
  backgroundColor?: string | null;
  backgroundMedia?: string | null;
  size?: BlockSize | null;
  ctas?: Cta[] | null;
}
export interface BannerBlock extends Named {
  __typename: 'BannerModel';
  backgroundColor?: string | null;
  backgroundMedia?: string | null;
  cta?: ContentLink | null;
  height?: BlockHeight | null;
  shadowEffect?: boolean | null;
  text?: string | null;
  textAlignHorizontal?: TextAlignHorizontal | null;
  textAlignVertical?: TextAlignVertical | null;
  textColor?: TextColor | null;
  textSize?: TextSize | null;
  underlineCta?: boolean | null;
}
export interface ProductCarouselBlock extends Named {
  __typename: 'ProductCarouselModel';
  title?: string | null;
  size?: BlockSize | null;
  isGuestCarousel?: boolean | null;
  items?: (ProductLink & { product?: ContentProduct | null })[] | null;
}
export interface FooterBlock extends Named {
  __typename: 'FooterModel';
  items?: { link?: ExternalLink | null }[] | null;
}
export interface SocialMediaBlock extends Named {
  __typename: 'SocialMediaModel';
}
export interface CategoryListBlock extends Named {
  __typename: 'CategoryListModel';
  items?: ContentLink[] | null;
}

export type HomeBlock =
  HeroCarouselBlock | PanelBlock | BannerBlock | ProductCarouselBlock | FooterBlock | SocialMediaBlock;

export interface ContentScreen<Block> {
  id?: string;
  languageCode?: string;
  blocks?: Block[] | null;
}

export interface Changeset {
  id: string | number;
  name: string;
  /** Date and time */
  savedAt: string;
}

export interface ContentFlag {
  key: string;
  enabled: boolean;
  name?: string;
  variables?: { key: string; value?: string | null }[] | null;
}
