import { buildSchema, graphql, GraphQLError } from 'graphql';

import { addressOf, type SandboxService } from '../service';
import type { World } from '../world';
import { render } from '../world/content';
import type { Customer } from '../world/customers';
import { pageProduct } from '../world/pageProduct';
import type { Brand } from '../world/types';
import { type AddressInput, validateAddress } from './addressChecks';
import { bearerOf } from './shopperLogin';

const EDITOR = 'Content-Editors-Mobile';
const LOCALES = ['en-CA', 'fr-CA', 'en-US'];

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

  input AddressInput {
    stateCode: String
    city: String
    address1: String
    address2: String
    countryCode: String
    postalCode: String
  }
  type AddressMatchModel {
    resultCount: String
    matchPercentage: String
    addressType: String
    validationStatus: String
  }
  type AlternateAddressModel {
    postalCode: String
    countryCode: String
    address1: String
    address2: String
    stateCode: String
    city: String
    streetName: String
    postalLocalityLine: String
  }
  type AddressValidationModel { matchLevel: AddressMatchModel alternateAddresses: [AlternateAddressModel!] }

  type Query {
    addressValidation(addressObj: AddressInput!, countryCode: String!): AddressValidationModel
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

/** Creates the root resolvers for one request. */
function createRoot(world: World, flags: Record<string, string>, asking: { address: string; customer?: Customer }) {
  const roles = asking.customer?.roles ?? [];
  const requireEditor = () => {
    if (!roles.includes(EDITOR)) throw new GraphQLError('Forbidden');
  };

  function findBlocks(path: string, brand: Brand, changesetId?: string | null) {
    const { home, categories, changesets } = world.content;
    const draft = changesets.find(({ id }) => id === changesetId);
    if (changesetId && !draft) throw new GraphQLError(`No changeset "${changesetId}".`);
    if (path === '/home') return draft?.home[brand] ?? home[brand];
    if (path === '/categories') return [draft?.categories[brand] ?? categories[brand]];
    throw new GraphQLError(`No screen "${path}".`);
  }

  return {
    screen({ storefront, path, locale, changeset }: ScreenArguments) {
      if (!LOCALES.includes(locale)) throw new GraphQLError(`Unknown locale "${locale}".`);
      if (changeset) requireEditor();
      const reader = { locale, address: asking.address, isMember: asking.customer !== undefined };

      // `product` is a function, so that the product's data is built only if the query selects it.
      const addProduct = (link: { productId: string }) => ({
        ...link,
        product() {
          const product = world.catalogue.productById.get(link.productId);
          if (!product) return null;
          const { additionalProperties, ...fields } = pageProduct(product, reader);
          return {
            ...fields,
            additionalProperties: ({ names }: { names?: string[] | null }) =>
              additionalProperties.filter(({ key }) => !names || names.includes(key)),
          };
        },
      });
      const brand = storefront === 'Tovrin' ? 'tovrin' : 'kestrine';
      return {
        id: brand + path,
        languageCode: locale,
        blocks: render(findBlocks(path, brand, changeset), reader).map((block) =>
          block.__typename === 'ProductCarouselModel' ? { ...block, items: block.items.map(addProduct) } : block,
        ),
      };
    },
    changesets() {
      requireEditor();
      return world.content.changesets;
    },
    flags: ({ flagKeys }: { flagKeys: string[] }) =>
      flagKeys
        .filter((key) => Object.hasOwn(flags, key))
        .map((key) => ({ key, name: key, enabled: flags[key] === 'true', variables: [] })),
    currentUser: () => ({ roles }),
    addressValidation: ({ addressObj }: { addressObj: AddressInput }) => validateAddress(addressObj),
  };
}

type GraphQLRequest = {
  query?: string;
  variables?: Record<string, unknown>;
  operationName?: string;
};

const contentBackend: SandboxService = async (app, { world, settings }) => {
  app.post<{ Body: GraphQLRequest | undefined }>('/graphql', async (request, reply) => {
    const session = world.customers.shopperSessions.get(bearerOf(request) ?? '');
    if (!session || session.expiresAt <= Date.now()) {
      return { errors: [{ message: 'Unauthorized' }] };
    }
    const { query = '', variables, operationName } = request.body ?? {};
    const result = await graphql({
      schema,
      source: query,
      rootValue: createRoot(
        world,
        { ...world.flags, ...settings.flags },
        { address: addressOf(request), customer: session.customer },
      ),
      variableValues: variables,
      operationName,
    });
    // A result without "data" means that the query itself is invalid.
    return reply.code('data' in result ? 200 : 400).send(result);
  });
};

export default contentBackend;
