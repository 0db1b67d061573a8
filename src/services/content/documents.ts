/*
 * Builds the GraphQL queries for the content backend from reusable fragments. Each fragment
 * constant is a list of texts: its own text first, then the texts of the fragments that it
 * spreads, at any depth. `operation` joins these lists behind a query and drops repeated texts. A
 * fragment must therefore be both spread in the text and passed as an argument: GraphQL rejects a
 * query that spreads an undefined fragment, and also one that defines a fragment it doesn't use.
 */
import { fragment, operation } from './graphText';

/**
 * `name` is the fallback label: the translators use it when `categoryName` is missing.
 */
const CategoryLinkFragment = fragment(`
  fragment CategoryLinkFragment on CategoryLinkModel {
    id
    name
    categoryId
    categoryName
  }
`);

const ExternalLinkFragment = fragment(`
  fragment ExternalLinkFragment on ExternalLinkModel {
    id
    name
    url
    text
  }
`);

/**
 * A call to action needs just the product's id as its target. Carousels use
 * `ProductCarouselLinkFragment`, which also loads the product itself.
 */
const ProductLinkFragment = fragment(`
  fragment ProductLinkFragment on ProductLinkModel {
    id
    name
    productId
  }
`);

const ScreenLinkFragment = fragment(`
  fragment ScreenLinkFragment on ScreenLinkModel {
    id
    name
    screenId
  }
`);

/**
 * Spreads on the same type as `ProductLinkFragment`, but under its own name, because fragment
 * names must be unique within a query. The value of an additional property is either a list or a
 * single value, so each form needs its own inline fragment.
 */
const ProductCarouselLinkFragment = fragment(`
  fragment ProductCarouselLinkFragment on ProductLinkModel {
    id
    name
    productId
    product {
      brand
      name
      price
      additionalProperties(names: ["prices", "listprice"]) {
        key
        value {
          ... on AdditionalPropertyArrayValueModel {
            values
          }
          ... on AdditionalPropertyValueModel {
            value
          }
        }
      }
      variationAttrOrderableColorCount
      imageGroups {
        images {
          link
        }
      }
    }
  }
`);

/**
 * Only the spread that matches the link's actual type adds fields. The added `__typename` then
 * tells the translators which of the four types they got, and so which field holds the target.
 */
const LinkFragment = fragment(
  `
  fragment LinkFragment on LinkModel {
    ...CategoryLinkFragment
    ...ExternalLinkFragment
    ...ProductLinkFragment
    ...ScreenLinkFragment
  }
`,
  CategoryLinkFragment,
  ExternalLinkFragment,
  ProductLinkFragment,
  ScreenLinkFragment,
);

const CtaFragment = fragment(
  `
  fragment CtaFragment on CtaModel {
    title
    description
    preTitle
    ctaLinkText
    gradient
    underline
    textAlignHorizontal
    textAlignVertical
    textColor
    link {
      ...LinkFragment
    }
  }
`,
  LinkFragment,
);

/**
 * The translators copy carousels without renaming fields, so a field renamed here also changes
 * what the screens receive.
 */
const CarouselItemFragment = fragment(
  `
  fragment CarouselItemFragment on CarouselItemModel {
    id
    name
    backgroundColor
    backgroundMedia
    brightcoveId
    ctas {
      ...CtaFragment
    }
  }
`,
  CtaFragment,
);

const HeroCarouselFragment = fragment(
  `
  fragment HeroCarouselFragment on HeroCarouselModel {
    id
    name
    size
    isGuestCarousel
    items {
      ...CarouselItemFragment
    }
  }
`,
  CarouselItemFragment,
);

const ProductCarouselFragment = fragment(
  `
  fragment ProductCarouselFragment on ProductCarouselModel {
    id
    name
    title
    size
    isGuestCarousel
    items {
      ...ProductCarouselLinkFragment
    }
  }
`,
  ProductCarouselLinkFragment,
);

/**
 * `cta` is a plain link here, not a `CtaFragment`: the text and its alignment belong to the banner
 * itself.
 */
const BannerFragment = fragment(
  `
  fragment BannerFragment on BannerModel {
    id
    name
    backgroundColor
    backgroundMedia
    cta {
      ...LinkFragment
    }
    height
    shadowEffect
    text
    textAlignHorizontal
    textAlignVertical
    textColor
    textSize
    underlineCta
  }
`,
  LinkFragment,
);

const PanelFragment = fragment(
  `
  fragment PanelFragment on PanelModel {
    id
    name
    backgroundColor
    backgroundMedia
    size
    ctas {
      ...CtaFragment
    }
  }
`,
  CtaFragment,
);

/**
 * Footer entries load external links only. Another type of link would arrive with nothing but its
 * `__typename`, and so without a label and an address.
 */
const FooterItemFragment = fragment(
  `
  fragment FooterItemFragment on FooterItemModel {
    link {
      ...ExternalLinkFragment
    }
  }
`,
  ExternalLinkFragment,
);

const FooterFragment = fragment(
  `
  fragment FooterFragment on FooterModel {
    id
    name
    items {
      ...FooterItemFragment
    }
  }
`,
  FooterItemFragment,
);

const SocialMediaFragment = fragment(`
  fragment SocialMediaFragment on SocialMediaModel {
    id
    name
  }
`);

/**
 * Items that aren't category links come back with just their `__typename`.
 * `translateTopCategories` leaves them out but still counts their positions.
 */
const CategoryListItemFragment = fragment(
  `
  fragment CategoryListItemFragment on CategoryListModel {
    id
    name
    items {
      ...CategoryLinkFragment
    }
  }
`,
  CategoryLinkFragment,
);

// --- Home screen: published version and draft

const HOME_CONTENT = `{
  id
  languageCode
  blocks {
    ...HeroCarouselFragment
    ...PanelFragment
    ...SocialMediaFragment
    ...FooterFragment
    ...BannerFragment
    ...ProductCarouselFragment
  }
}`;

/**
 * Holds 27 texts, of which 15 are distinct: panels and carousels, for example, both bring the
 * texts of `CtaFragment` and its links. `operation` must remove the repeats, because GraphQL
 * allows only one definition for each fragment name. A new type of block needs an entry here, a
 * spread in `HOME_CONTENT` and a case in `toPanel`.
 */
const HomeBlocks = [
  HeroCarouselFragment,
  PanelFragment,
  SocialMediaFragment,
  FooterFragment,
  BannerFragment,
  ProductCarouselFragment,
].flat();

/**
 * `HOME_CONTENT` is inserted before `operation` runs, so its selection sets also get a
 * `__typename`.
 */
export const HOME_SCREEN = operation(
  `
  query GetHome(
    $storefront: Storefront!
    $path: String!
    $locale: String!
    $userAttributes: [KeyValuePairArgs!]!
  ) {
    screen(storefront: $storefront, path: $path, locale: $locale, userAttributes: $userAttributes) ${HOME_CONTENT}
  }
`,
  HomeBlocks,
);

// The content backend expects the operation name "Changesets" here, the same as for the list of changesets.
export const DRAFT_SCREEN = operation(
  `
  query Changesets(
    $storefront: Storefront!
    $path: String!
    $locale: String!
    $userAttributes: [KeyValuePairArgs!]
    $changeset: String
  ) {
    screen(
      storefront: $storefront
      path: $path
      locale: $locale
      userAttributes: $userAttributes
      changeset: $changeset
    ) ${HOME_CONTENT}
  }
`,
  HomeBlocks,
);

// --- Other queries

export const CATEGORIES_SCREEN = operation(
  `
  query GetCategories(
    $storefront: Storefront!
    $path: String!
    $locale: String!
    $userAttributes: [KeyValuePairArgs!]!
    $changeset: String
  ) {
    screen(
      storefront: $storefront
      path: $path
      locale: $locale
      userAttributes: $userAttributes
      changeset: $changeset
    ) {
      id
      languageCode
      blocks {
        ...CategoryListItemFragment
      }
    }
  }
`,
  CategoryListItemFragment,
);

/**
 * The translators read `id`, `name` and `savedAt` from each changeset: for the option's value, its
 * label and the sort order.
 */
export const CHANGESETS = operation(`
  query Changesets {
    changesets {
      alias
      createdAt
      createdBy
      id
      name
      readonly
      savedAt
      scheduledPublishDate
      source
      status
    }
  }
`);

/**
 * The order of `variables` matters, because `translateFeatureFlags` uses the value of the first
 * one only.
 */
export const FLAGS = operation(`
  query GetFlags($flagKeys: [String!]!, $userAttributes: [KeyValuePairArgs!]) {
    flags(flagKeys: $flagKeys, userAttributes: $userAttributes) {
      enabled
      key
      name
      variables {
        key
        value
      }
    }
  }
`);

export const CURRENT_USER = operation(`
  query CurrentUser {
    currentUser {
      roles
    }
  }
`);

/**
 * One request returns both how well the address matched and the alternatives to it.
 */
export const ADDRESS_VALIDATION = operation(`
  query AddressValidationQuery($addressObj: AddressInput!, $countryCode: String!) {
    addressValidation(addressObj: $addressObj, countryCode: $countryCode) {
      matchLevel {
        resultCount
        matchPercentage
        addressType
        validationStatus
      }
      alternateAddresses {
        postalCode
        countryCode
        address1
        address2
        stateCode
        city
        streetName
        postalLocalityLine
      }
    }
  }
`);
