import { gql } from '@apollo/client/core';

const CategoryLinkFragment = gql`
  fragment CategoryLinkFragment on CategoryLinkModel {
    id
    name
    categoryId
    categoryName
  }
`;

const ExternalLinkFragment = gql`
  fragment ExternalLinkFragment on ExternalLinkModel {
    id
    name
    url
    text
  }
`;

const ProductLinkFragment = gql`
  fragment ProductLinkFragment on ProductLinkModel {
    id
    name
    productId
  }
`;

const ScreenLinkFragment = gql`
  fragment ScreenLinkFragment on ScreenLinkModel {
    id
    name
    screenId
  }
`;

const ProductCarouselLinkFragment = gql`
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
`;

const LinkFragment = gql`
  fragment LinkFragment on LinkModel {
    ...CategoryLinkFragment
    ...ExternalLinkFragment
    ...ProductLinkFragment
    ...ScreenLinkFragment
  }
  ${CategoryLinkFragment}
  ${ExternalLinkFragment}
  ${ProductLinkFragment}
  ${ScreenLinkFragment}
`;

const CtaFragment = gql`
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
  ${LinkFragment}
`;

const CarouselItemFragment = gql`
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
  ${CtaFragment}
`;

const HeroCarouselFragment = gql`
  fragment HeroCarouselFragment on HeroCarouselModel {
    id
    name
    size
    isGuestCarousel
    items {
      ...CarouselItemFragment
    }
  }
  ${CarouselItemFragment}
`;

const ProductCarouselFragment = gql`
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
  ${ProductCarouselLinkFragment}
`;

const BannerFragment = gql`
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
  ${LinkFragment}
`;

const PanelFragment = gql`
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
  ${CtaFragment}
`;

const FooterItemFragment = gql`
  fragment FooterItemFragment on FooterItemModel {
    link {
      ...ExternalLinkFragment
    }
  }
  ${ExternalLinkFragment}
`;

const FooterFragment = gql`
  fragment FooterFragment on FooterModel {
    id
    name
    items {
      ...FooterItemFragment
    }
  }
  ${FooterItemFragment}
`;

const SocialMediaFragment = gql`
  fragment SocialMediaFragment on SocialMediaModel {
    id
    name
  }
`;

const CategoryListItemFragment = gql`
  fragment CategoryListItemFragment on CategoryListModel {
    id
    name
    items {
      ...CategoryLinkFragment
    }
  }
  ${CategoryLinkFragment}
`;

const HomeBlocks = gql`
  ${HeroCarouselFragment}
  ${PanelFragment}
  ${SocialMediaFragment}
  ${FooterFragment}
  ${BannerFragment}
  ${ProductCarouselFragment}
`;

export const HOME_SCREEN = gql`
  query GetHome(
    $storefront: Storefront!
    $path: String!
    $locale: String!
    $userAttributes: [KeyValuePairArgs!]!
  ) {
    screen(storefront: $storefront, path: $path, locale: $locale, userAttributes: $userAttributes) {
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
    }
  }
  ${HomeBlocks}
`;

// The backend knows this operation by the name of the changeset list, which is called the same.
export const DRAFT_SCREEN = gql`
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
    ) {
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
    }
  }
  ${HomeBlocks}
`;

export const CATEGORIES_SCREEN = gql`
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
  ${CategoryListItemFragment}
`;

export const CHANGESETS = gql`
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
`;

export const FLAGS = gql`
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
`;

export const CURRENT_USER = gql`
  query CurrentUser {
    currentUser {
      roles
    }
  }
`;
