import { CASTS } from '../pictures/sceneCasts';
import type { Banner, Cta, Footer, HeroCarousel, HomeBlock, Link, Panel, ProductCarousel } from './content';
import { type Scene, scenePicture } from './pictureAddresses';
import type { Brand, ColourProduct, Text } from './types';

// Helpers that create blocks for content pages. Callers pass only the texts and the differences from the default style.

export const text = (en: string, fr: string): Text => ({ en, fr });

export const screenLink = (screenId: 'Giftcard' | 'StoreFinderScreen' | 'LoyaltyScreen', name: Text): Link => ({
  __typename: 'ScreenLinkModel',
  id: `link-${screenId}`,
  name,
  screenId,
});

type Words = Pick<Cta, 'preTitle' | 'title' | 'description' | 'ctaLinkText' | 'link'>;
type Look = Partial<Omit<Cta, keyof Words>>;

/** Text for tall pictures: white, at the bottom, with an underlined link. */
export const words = (texts: Words, look: Look = {}): Cta => ({
  ...texts,
  gradient: true,
  underline: true,
  textAlignHorizontal: 'Left',
  textAlignVertical: 'Bottom',
  textColor: 'Light',
  ...look,
});

/** Text style for wide pictures: dark text beside the people. Keep lines short: text has only half of the width. */
export const besidePicture = {
  gradient: false,
  textAlignVertical: 'Middle',
  textColor: 'Dark',
} as const satisfies Look;

type Background = Pick<Panel, 'backgroundMedia' | 'backgroundColor'>;

export const scenesOf = (brand: Brand) => {
  const scene = (name: Scene) => ({ backgroundMedia: scenePicture(brand, name) });
  return {
    scene,
    /** A scene with a dark background colour, so that white text is readable while the picture loads. */
    slide: (name: Exclude<Scene, 'knit-border'>) => ({ ...scene(name), backgroundColor: CASTS[brand][name].ground }),
  };
};

export const hero = (
  id: string,
  audience: 'guests' | 'members',
  size: HeroCarousel['size'],
  slides: (Background & { cta?: Cta; brightcoveId?: string })[],
): HeroCarousel => ({
  __typename: 'HeroCarouselModel',
  id,
  name: `Hero for ${audience}`,
  size,
  isGuestCarousel: audience === 'guests',
  items: slides.map(({ cta, ...slide }, index) => ({
    ...slide,
    id: `${id}-${index + 1}`,
    name: cta?.title?.en ?? `Slide ${index + 1}`,
    ctas: cta ? [cta] : [],
  })),
});

export const panel = (id: string, size: Panel['size'], background: Background, cta: Cta): Panel => ({
  __typename: 'PanelModel',
  id,
  name: cta.title?.en ?? id,
  size,
  ...background,
  ctas: [cta],
});

export const banner = (
  id: string,
  fields: Pick<Banner, 'text' | 'textColor'> & Partial<Omit<Banner, '__typename' | 'id' | 'name'>>,
): Banner => ({
  __typename: 'BannerModel',
  id,
  name: fields.text.en,
  textSize: 'Medium',
  textAlignHorizontal: 'Center',
  textAlignVertical: 'Middle',
  height: 'Short',
  shadowEffect: false,
  underlineCta: true,
  ...fields,
});

export const productRow = (id: string, title: Text, items: ProductCarousel['items']): ProductCarousel => ({
  __typename: 'ProductCarouselModel',
  id,
  name: title.en,
  title,
  size: 'Medium',
  isGuestCarousel: false,
  items,
});

export const isForWinter = ({ style: { kind, material } }: ColourProduct) =>
  kind !== 'swimwear' && kind !== 'shorts' && material !== 'linen';

/** Creates the end of a home screen: the social networks, followed by links to the brand's web pages. */
export function pageEnd(brand: Brand): HomeBlock[] {
  const prefix = brand === 'kestrine' ? 'kst' : 'tov';
  const pages: [page: string, label: Text][] = [
    ['FAQ', text('Help and questions', 'Aide et questions')],
    ['shipping-policy', text('Shipping', 'Livraison')],
    ['return-policy', text('Returns', 'Retours')],
    ['privacy-policy', text('Privacy', 'Confidentialité')],
    ['terms-condition', text('Terms and conditions', 'Conditions d’utilisation')],
  ];
  const footer: Footer = {
    __typename: 'FooterModel',
    id: `${brand}-footer`,
    name: 'Footer',
    items: pages.map(([page, label]) => ({
      link: {
        __typename: 'ExternalLinkModel',
        id: `${brand}-${page}`,
        name: label,
        text: label,
        url: `/web/${brand}/{place}/${prefix}-${page}.html`,
      },
    })),
  };
  return [{ __typename: 'SocialMediaModel', id: `${brand}-social`, name: 'Social networks' }, footer];
}
