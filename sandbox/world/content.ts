import { countryOf, hasStock, languageOf } from './basics';
import { KESTRINE_DRAFTS, KESTRINE_HOME } from './content.kestrine';
import { TOVRIN_DRAFTS, TOVRIN_HOME } from './content.tovrin';
import type { Brand, Catalogue, Categories, ColourProduct, Text } from './types';

// Pages as stored by the content backend. Texts are in both languages, and links to pictures and web pages lack the
// server's address. `render` selects the language and adds the address for each request.

export type Link =
  | { __typename: 'CategoryLinkModel'; id: string; name: Text; categoryId: string; categoryName: Text }
  | { __typename: 'ExternalLinkModel'; id: string; name: Text; url: string; text: Text }
  | { __typename: 'ProductLinkModel'; id: string; name: Text; productId: string }
  | { __typename: 'ScreenLinkModel'; id: string; name: Text; screenId: string };

export type Cta = {
  preTitle?: Text;
  title?: Text;
  description?: Text;
  ctaLinkText?: Text;
  gradient: boolean;
  underline: boolean;
  textAlignHorizontal: 'Left' | 'Center' | 'Right';
  textAlignVertical: 'Top' | 'Middle' | 'Bottom';
  textColor: 'Light' | 'Dark';
  link?: Link;
};

export type BlockSize = 'ExtraSmall' | 'Small' | 'Medium' | 'Large';
type Background = { backgroundMedia?: string; backgroundColor?: string };
type Block<Type extends string> = { __typename: Type; id: string; name: string };

export type HeroCarousel = Block<'HeroCarouselModel'> & {
  size: BlockSize;
  isGuestCarousel: boolean;
  items: (Background & { id: string; name: string; brightcoveId?: string; ctas: Cta[] })[];
};
export type Panel = Block<'PanelModel'> & Background & { size: BlockSize; ctas: Cta[] };
export type Banner = Block<'BannerModel'> &
  Background & {
    text: Text;
    textColor: string;
    textSize: 'Small' | 'Medium' | 'Large';
    textAlignHorizontal: Cta['textAlignHorizontal'];
    textAlignVertical: Cta['textAlignVertical'];
    height: 'Short' | 'Tall';
    shadowEffect: boolean;
    underlineCta: boolean;
    cta?: Link;
  };
export type ProductCarousel = Block<'ProductCarouselModel'> & {
  title: Text;
  size: BlockSize;
  isGuestCarousel: boolean;
  items: Extract<Link, { __typename: 'ProductLinkModel' }>[];
};
export type Footer = Block<'FooterModel'> & {
  items: { link: Extract<Link, { __typename: 'ExternalLinkModel' }> }[];
};
type CategoryList = Block<'CategoryListModel'> & {
  items: Extract<Link, { __typename: 'CategoryLinkModel' }>[];
};
export type HomeBlock = HeroCarousel | Panel | Banner | ProductCarousel | Footer | Block<'SocialMediaModel'>;

/** Unpublished changes by editors. Pages that aren't part of a changeset stay as published. */
export type Changeset = {
  id: string;
  alias: string;
  name: string;
  createdAt: string;
  createdBy: string;
  readonly: boolean;
  savedAt: string;
  scheduledPublishDate: string | null;
  source: string;
  status: string;
  home: Partial<Record<Brand, HomeBlock[]>>;
  categories: Partial<Record<Brand, CategoryList>>;
};

export type Content = {
  home: Record<Brand, HomeBlock[]>;
  categories: Record<Brand, CategoryList>;
  /** Most recently saved first. */
  changesets: Changeset[];
};

/** Creates links to categories and products for the pages of a brand. */
export type Shelf = {
  category(id: string): Link;
  /**
   * Returns up to eight matching products in shop order, one per style. Omits styles with fewer than two colours in
   * stock.
   */
  products(fits: (product: ColourProduct) => boolean): ProductCarousel['items'];
};

function createShelf(brand: Brand, catalogue: Catalogue, categories: Categories): Shelf {
  return {
    category(id) {
      const category = categories.byId.get(id);
      if (!category) throw new Error(`The home page of ${brand} links to no category "${id}".`);
      return {
        __typename: 'CategoryLinkModel',
        id: `link-${id}`,
        name: category.name,
        categoryId: id,
        categoryName: category.name,
      };
    },
    products(fits) {
      const styles = new Set<string>();
      return catalogue.products
        .filter((product) => {
          if (product.style.brand !== brand || !product.isSearchable) return false;
          if (styles.has(product.style.id) || !fits(product)) return false;
          if (product.style.colours.filter(hasStock).length < 2) return false;
          styles.add(product.style.id);
          return true;
        })
        .slice(0, 8)
        .map((product) => ({
          __typename: 'ProductLinkModel' as const,
          id: `link-${product.id}`,
          name: product.style.name,
          productId: product.id,
        }));
    },
  };
}

function listCategories(brand: Brand, ids: readonly string[], categories: Categories): CategoryList {
  return {
    __typename: 'CategoryListModel',
    id: `${brand}-categories`,
    name: 'Top categories',
    items: ids.flatMap((id) => {
      const category = categories.byId.get(id);
      if (!category) return [];
      const { name } = category;
      return [{ __typename: 'CategoryLinkModel', id: `top-${id}`, name, categoryId: id, categoryName: name }];
    }),
  };
}

export function createContent(shop: { catalogue: Catalogue; categories: Categories }): Content {
  const { catalogue, categories } = shop;
  const shelves = {
    kestrine: createShelf('kestrine', catalogue, categories),
    tovrin: createShelf('tovrin', catalogue, categories),
  };
  const list = (brand: Brand, ids = categories.top[brand]) => listCategories(brand, ids, categories);
  const changeset = (
    id: string,
    name: string,
    savedAt: string,
    parts: Pick<Changeset, 'home' | 'categories'>,
  ): Changeset => ({
    id,
    name,
    savedAt,
    alias: name.toLowerCase().replace(/\W+/g, '-'),
    createdAt: '2026-11-30T15:04:00.000Z',
    createdBy: 'Théo Lambert',
    readonly: false,
    scheduledPublishDate: null,
    source: 'editor',
    status: 'DRAFT',
    ...parts,
  });

  return {
    home: { kestrine: KESTRINE_HOME(shelves.kestrine), tovrin: TOVRIN_HOME(shelves.tovrin) },
    categories: { kestrine: list('kestrine'), tovrin: list('tovrin') },
    changesets: [
      changeset('3107', 'Spring: first light', '2026-12-21T13:20:00.000Z', {
        home: {
          kestrine: KESTRINE_DRAFTS.spring(shelves.kestrine),
          tovrin: TOVRIN_DRAFTS.spring(shelves.tovrin),
        },
        categories: {},
      }),
      changeset('3098', 'January: winter getaway', '2026-12-16T18:45:00.000Z', {
        home: {
          kestrine: KESTRINE_DRAFTS.getaway(shelves.kestrine),
          tovrin: TOVRIN_DRAFTS.getaway(shelves.tovrin),
        },
        categories: {},
      }),
      changeset('3051', 'Shop tab: last categories first', '2026-12-02T09:10:00.000Z', {
        home: {},
        categories: {
          kestrine: list('kestrine', [...categories.top.kestrine].reverse()),
          tovrin: list('tovrin', [...categories.top.tovrin].reverse()),
        },
      }),
    ],
  };
}

// ---- Rendering ----------------------------------------------------------------------------------

/** The type of a page after `render`: every `Text` is replaced by a string in one language. */
export type Rendered<T> = T extends Text ? string : T extends object ? { [Key in keyof T]: Rendered<T[Key]> } : T;

function isText(value: object): value is Text {
  return 'en' in value && 'fr' in value;
}

/** Selects the texts in the reader's language, and adds the server's address and the locale to links. */
export function render<T>(content: T, reader: { locale: string; address: string }): Rendered<T> {
  const language = languageOf(reader.locale);
  const place = language === 'fr' ? 'fr-ca' : countryOf(reader.locale).toLowerCase();
  const fill = (value: unknown): unknown => {
    if (typeof value === 'string') {
      return value.startsWith('/') ? reader.address + value.replace('{place}', place) : value;
    }
    if (Array.isArray(value)) return value.map(fill);
    if (typeof value !== 'object' || value === null) return value;
    if (isText(value)) return value[language];
    return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, fill(part)]));
  };
  return fill(content) as Rendered<T>;
}

// ---- Flags --------------------------------------------------------------------------------------

const ON = [
  'FF_PRODUCT_BADGES',
  'FF_VIDEOS_PDP',
  'FF_APP_REVIEWS',
  'FF_CODEPUSH',
  'FF_SHOP_THE_LOOK',
  'FF_SMS_SIGNUP',
  'FF_SMS_CHECKOUT',
  'FF_HEART_COUNT',
  'FF_HEART_COUNT_SORT',
  'FF_SHOP_STORIES',
  'FF_SERVICE_CLOUD_CONTACT_US',
  'FF_SERVICE_CLOUD_CHAT',
  'FF_MARKETING_CLOUD_INTERACTION_STUDIO',
  'FF_ADYEN_PAYPAL',
  'FF_ADYEN_KLARNA',
  'FF_ADYEN_APPLE_PAY',
];
const ON_PER_BUILD = ['FF_SYTE', 'FF_SYTE_POPUP', 'FF_BAZAARVOICE_REVIEWS', 'FF_NOTIFY_ME'];
const ON_PER_COUNTRY = ['FF_BOPIS', 'FF_PICKUPINSTORE', 'FF_ENABLE_WISHLIST_IN_CART'];

/** Creates the default feature flags in the format of the gateway. */
export function createFlags(): Record<string, string> {
  const countries = ['CA', 'US'];
  const builds = ['KESTRINE', 'TOVRIN'].flatMap((brand) => countries.map((one) => `${brand}_${one}`));
  const on = [
    ...ON,
    ...ON_PER_BUILD.flatMap((flag) => builds.map((build) => `${flag}_${build}`)),
    ...ON_PER_COUNTRY.flatMap((flag) => countries.map((country) => `${flag}_${country}`)),
  ];
  return {
    FF_MAINTENANCE: 'false',
    FF_CHATBOT: 'false',
    ...Object.fromEntries(on.map((flag) => [flag, 'true'])),
  };
}
