import { getBrandForDisplay } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { COUNTRY } from '@/constants/app';
import { RECOMMENDATION_TYPE } from '@/constants/products';
import type {
  BadgeDefinition,
  Product,
  ShopAvailability,
  ShopProduct,
  ShopProductResult,
  SizePrices,
} from '@/domain/product';
import { getAddSource, getLocaleForSalesforce, isFrench } from '@/localisation/locale';
import { LogService } from '@/runtime/LogService';
import { readSubscriberKey } from '@/services/crmCustomerService';
import { withActivityIndicator } from '@/services/http/activityIndicator';
import { ApiGo } from '@/services/http/ApiGo';
import { HttpService } from '@/services/http/HttpService';
import { OCAPI, uncached } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';
import { asText, listOf } from '@/services/http/responseFields';
import { getGeneralReviewData, getRating, getReviewTranslation } from '@/services/reviews/reviews';
import { getDuplicationReview } from '@/services/reviews/submission';

import { createProduct, getPrices, heartsOf } from './product';
import { getParsedInventory, getSkus } from './skus';

export { search } from './search';

const EXPANSIONS: readonly string[] = ['variations', 'images', 'prices', 'promotions'];
/** The shop refuses requests for more products. */
const BATCH_SIZE = 24;

const readProducts = listOf<ShopProduct>('product', { id: asText });

/** Stock must be current, so don't load it from the shop's cache. */
const withDetails = (expansions: readonly string[]) => ({
  expand: expansions.join(','),
  all_images: true,
  ...(expansions.includes('availability') && uncached()),
});

/** Loads any number of products in batches, in the order of `ids`. Rejects if one batch fails. */
export async function getByIds(
  ids: readonly string[],
  expansions = EXPANSIONS,
  isOverlayShown = false,
): Promise<{ data: ShopProduct[]; total: number }> {
  const batches = Array.from({ length: Math.ceil(ids.length / BATCH_SIZE) }, (_, batch) =>
    ids.slice(batch * BATCH_SIZE, (batch + 1) * BATCH_SIZE),
  );
  const answers = await Promise.all(
    batches.map((batch) =>
      OCAPI.get<ShopProductResult>(`/products/(${batch.map(pathSegment).join(',')})`, {
        ...withActivityIndicator(isOverlayShown),
        params: withDetails(expansions),
        requiredField: 'total',
      }),
    ),
  );
  return { data: answers.flatMap(({ data }) => readProducts(data.data)), total: ids.length };
}

const sizesOf = ({ variants, colorCode }: Product) =>
  variants.filter(({ variation_values }) => variation_values.color === colorCode);

export interface RestockRequest {
  userEmail: string;
  selectedSkuId: string;
  firstName?: string;
}

async function getCustomerKey(): Promise<string | null> {
  try {
    return (await readSubscriberKey())?.CustomerID ?? null;
  } catch (error) {
    LogService.warn('ProductService', 'The subscriber record could not be read', error);
    return null;
  }
}

export const ProductService = {
  getById: async (id: string, expansions = EXPANSIONS, isOverlayShown = true) =>
    OCAPI.get<ShopProduct>(`/products/${pathSegment(id)}`, {
      ...withActivityIndicator(isOverlayShown),
      params: withDetails(expansions),
    }),

  /**
   * Loads a product. Rejects if the response can't be converted. If `sizePrices` is 'awaited', load the prices with
   * `fetchSizePrices`.
   */
  async fetchProductById(id: string, badges: readonly BadgeDefinition[] = [], isOverlayShown = true): Promise<Product> {
    const { data } = await ProductService.getById(id, EXPANSIONS, isOverlayShown);
    const product = createProduct(data, badges);
    const isPricedBySize = new Set(sizesOf(product).map(({ price }) => price)).size > 1;
    return isPricedBySize ? { ...product, sizePrices: 'awaited' } : product;
  },

  /**
   * Loads all prices of each size in the product's colour, such as list and promotion prices. The product's own data
   * contains only one price per size. Never rejects.
   */
  async fetchSizePrices(product: Product): Promise<Record<string, SizePrices>> {
    try {
      const { data } = await getByIds(
        sizesOf(product).map(({ product_id }) => product_id),
        ['prices', 'promotions'],
      );
      return Object.fromEntries(data.map((size) => [size.id, getPrices(size)]));
    } catch (error) {
      LogService.error('ProductService', 'The prices of the sizes could not be loaded', error);
      return {};
    }
  },

  /** Loads a product including all prices. Slower than `fetchProductById`, so pages shouldn't wait for it. */
  async fetchPricedProduct(id: string, badges?: readonly BadgeDefinition[], isOverlayShown = false): Promise<Product> {
    const product = await ProductService.fetchProductById(id, badges, isOverlayShown);
    if (!product.sizePrices) return product;
    return { ...product, sizePrices: await ProductService.fetchSizePrices(product) };
  },

  getAvailabilityById: async (id: string, isOverlayShown = true, isUncached = false) =>
    OCAPI.get<ShopAvailability>(`/products/${pathSegment(id)}/availability`, {
      ...withActivityIndicator(isOverlayShown),
      params: isUncached && uncached(),
    }),

  /** Returns a copy of the product with its stock and heart count. */
  async fetchProductAvailabilityByProduct(
    product: Product,
    isOverlayShown = true,
    isUncached = false,
  ): Promise<Product> {
    const { data } = await ProductService.getAvailabilityById(product.id, isOverlayShown, isUncached);
    const hearts = heartsOf(data);
    const { variants, colorCode, hasLengths, variationAttributes, skus } = product;
    const { c_variant_inventories: stock } = data;
    return {
      ...product,
      c_variant_inventories: stock,
      skus: stock ? getSkus(variants, getParsedInventory(stock), colorCode, hasLengths, variationAttributes) : skus,
      heartCount: hearts.count,
      heartCountDisplay: hearts.display,
      listPriceDate: data.c_arrivalDate,
    };
  },

  getByIds,

  getCrossSellRecommendations: async (productId: string) =>
    OCAPI.get<{ recommendations?: { recommended_item_id: string }[] }>(
      `products/${pathSegment(productId)}/recommendations`,
      { params: { recommendation_type: RECOMMENDATION_TYPE.CROSS_SELL, locale: getLocaleForSalesforce() } },
    ),

  /** Requests an e-mail for when a sold-out size is back in stock. */
  async postNotifyRequest(request: RestockRequest, isOverlayShown = true) {
    const subscriberKey = await getCustomerKey();
    return ApiGo.post<{ success: boolean }>(
      'gcf/notifyMe',
      {
        email: request.userEmail,
        skus: [request.selectedSkuId],
        language: isFrench() ? 'FR' : 'EN',
        country: COUNTRY,
        brand: getBrandForDisplay(),
        mobileApp: true,
        subscriberKey,
        firstName: request.firstName,
      },
      withActivityIndicator(isOverlayShown),
    );
  },

  subscribeToNewsletter: ({ userEmail }: { userEmail: string }, isOverlayShown = true) =>
    HttpService.post(
      getBuildSetting('NEWSLETTER_URL') ?? '',
      { userEmail, source: getAddSource('newsletter') },
      withActivityIndicator(isOverlayShown),
    ),

  getGeneralReviewData,
  getRating,
  getReviewTranslation,
  getDuplicationReview,
};
