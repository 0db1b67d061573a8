import { buildSchema, graphql, GraphQLError } from 'graphql';

import { addressOf, type SandboxService } from '../service';
import type { World } from '../world';
import { categoryList, findScreen, render, type ScreenRequest } from '../world/content';
import type { Brand } from '../world/types';
import { productBlock } from './productBlock';
import { bearerOf } from './shopperLogin';

const EDITOR = 'Content-Editors-Mobile';

const schema = buildSchema(/* GraphQL */ `
  enum Storefront { Kestrine Tovrin }
  enum BlockSize { ExtraSmall Small Medium Large }
  enum BlockHeight { Short Tall }
  enum TextSize { Small Medium Large }
  enum TextColor { Light Dark }
  enum TextAlignHorizontal { Left Center Right }
  enum TextAlignVertical { Top Middle Bottom }
  scalar DateTime

  input KeyValuePairArgs { key: String! value: String }

  interface LinkModel { id: ID! name: String }
  type CategoryLinkModel implements LinkModel { id: ID! name: String categoryId: String! categoryName: String }
  type ExternalLinkModel implements LinkModel { id: ID! name: String url: String! text: String }
  type ProductLinkModel implements LinkModel { id: ID! name: String productId: String! product: ProductModel }
  type ScreenLinkModel implements LinkModel { id: ID! name: String screenId: String! }

  type ProductModel {
    id: ID!
    brand: String
    name: String
    price: Float
    variationAttrOrderableColorCount: Int
    imageGroups: [ImageGroupModel!]
    additionalProperties(names: [String!]): [AdditionalPropertyModel!]
  }
  type ImageGroupModel { images: [ImageModel!] }
  type ImageModel { link: String! }
  type AdditionalPropertyModel { key: String! value: AdditionalPropertyAnyValueModel }
  union AdditionalPropertyAnyValueModel = AdditionalPropertyArrayValueModel | AdditionalPropertyValueModel
  type AdditionalPropertyArrayValueModel { values: [String!] }
  type AdditionalPropertyValueModel { value: String }

  type CtaModel {
    title: String
    preTitle: String
    description: String
    ctaLinkText: String
    gradient: Boolean
    underline: Boolean
    textAlignHorizontal: TextAlignHorizontal
    textAlignVertical: TextAlignVertical
    textColor: TextColor
    link: LinkModel
  }

  interface BlockModel { id: ID! name: String }
  type HeroCarouselModel implements BlockModel {
    id: ID!
    name: String
    size: BlockSize
    isGuestCarousel: Boolean
    items: [CarouselItemModel!]
  }
  type CarouselItemModel {
    id: ID!
    name: String
    backgroundColor: String
    backgroundMedia: String
    brightcoveId: String
    ctas: [CtaModel!]
  }
  type PanelModel implements BlockModel {
    id: ID!
    name: String
    size: BlockSize
    backgroundColor: String
    backgroundMedia: String
    ctas: [CtaModel!]
  }
  type BannerModel implements BlockModel {
    id: ID!
    name: String
    backgroundColor: String
    backgroundMedia: String
    cta: LinkModel
    height: BlockHeight
    shadowEffect: Boolean
    text: String
    textAlignHorizontal: TextAlignHorizontal
    textAlignVertical: TextAlignVertical
    textColor: String
    textSize: TextSize
    underlineCta: Boolean
  }
  type ProductCarouselModel implements BlockModel {
    id: ID!
    name: String
    title: String
    size: BlockSize
    isGuestCarousel: Boolean
    items: [ProductLinkModel!]
  }
  type FooterModel implements BlockModel { id: ID! name: String items: [FooterItemModel!] }
  type FooterItemModel { link: ExternalLinkModel }
  type SocialMediaModel implements BlockModel { id: ID! name: String }
  type CategoryListModel implements BlockModel { id: ID! name: String items: [CategoryLinkModel!] }

  type ScreenModel { id: ID! languageCode: String blocks: [BlockModel!]! }

  type ChangesetModel {
    id: ID!
    alias: String
    name: String!
    createdAt: DateTime
    createdBy: String
    readonly: Boolean
    savedAt: DateTime
    scheduledPublishDate: DateTime
    source: String
    status: String
  }

  type FlagModel { key: String! enabled: Boolean! name: String variables: [FlagVariableModel!] }
  type FlagVariableModel { key: String! value: String }
  type UserModel { roles: [String!] }

  type Query {
    screen(
      storefront: Storefront!
      path: String!
      locale: String!
      userAttributes: [KeyValuePairArgs!]
      changeset: String
    ): ScreenModel
    changesets: [ChangesetModel!]!
    flags(flagKeys: [String!]!, userAttributes: [KeyValuePairArgs!]): [FlagModel!]!
    currentUser: UserModel
  }
`);

type ScreenArguments = {
  storefront: 'Kestrine' | 'Tovrin';
  path: string;
  locale: string;
  changeset?: string | null;
};

/** Answers one request; `roles` are those of the signed-in customer. */
function createRoot(
  world: World,
  request: { address: string; roles: readonly string[]; flags: Record<string, string> },
) {
  const requireEditor = () => {
    if (!request.roles.includes(EDITOR)) throw new GraphQLError('Forbidden');
  };

  return {
    screen({ storefront, path, locale, changeset }: ScreenArguments) {
      if (!['en-CA', 'fr-CA', 'en-US'].includes(locale)) {
        throw new GraphQLError(`Unknown locale "${locale}".`);
      }
      if (changeset) requireEditor();
      const brand = storefront.toLowerCase() as Brand;
      const wanted: ScreenRequest = { brand, locale, changesetId: changeset ?? undefined };
      const blocks = path === '/home' ? findScreen(world.content, wanted) : categoryList(world.content, wanted);
      if (!blocks || !['/home', '/categories'].includes(path)) {
        throw new GraphQLError(`No screen "${path}" in this changeset.`);
      }
      return {
        id: `${brand}${path}`,
        languageCode: locale,
        blocks: render(blocks, { locale, address: request.address }),
      };
    },
    changesets() {
      requireEditor();
      return world.content.changesets;
    },
    flags: ({ flagKeys }: { flagKeys: string[] }) =>
      flagKeys
        .filter((key) => key in request.flags)
        .map((key) => ({ key, name: key, enabled: request.flags[key] === 'true', variables: [] })),
    currentUser: () => ({ roles: request.roles }),
  };
}
