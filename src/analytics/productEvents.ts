import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';

import { getBrandForDisplay, isTovrin } from '@/config/brand';
import { getCurrency } from '@/config/country';
import type { PersonalInfo } from '@/domain/customer';
import type { Product, ProductListName } from '@/domain/product';
import type { SyteEventInfo } from '@/domain/visualSearch';
import { logEvent } from '@/platform/analyticsService';
import { LogService } from '@/runtime/LogService';

import { appsFlyerContentViewEvent, appsFlyerListViewEvent } from './attributionEvents';
import { logAnalyticsEvent } from './customEvents';
import { type Ga4Item, withFallbacks } from './ga4Item';
import { safely } from './guard';
import { AttentiveService } from './smsMarketing';
import { facebookPushEvent, SOCIAL_EVENTS } from './socialEvents';
import { syteProductView, syteResultClicked } from './visualSearch';

/** What the list view reports of each product. */
interface ListedProduct {
  masterProductId?: string;
  name?: string;
  c_departmentName?: string;
  c_className?: string;
  c_subClassName?: string;
  c_refinementColor?: string;
  c_promotionalPrice?: number;
  salePrice?: number;
  listPrice?: number;
}

function reportedList(categoryId?: string, searchTerm?: string, listName?: string): ProductListName | undefined {
  if (categoryId) return { id: categoryId, name: listName };
  if (!searchTerm) return undefined;
  const brand = isTovrin() ? 'tov' : 'kst';
  return { id: `${brand}_search`, name: `${brand.toUpperCase()} Search results` };
}

const listFallback = (field: string) => `${field === 'price' ? 'item price' : field.replaceAll('_', ' ')} not found`;

export function analyticViewItemListEvent(
  categoryId: string | undefined,
  searchTerm: string | undefined,
  listName: string | undefined,
  products: readonly ListedProduct[],
): void {
  const list = reportedList(categoryId, searchTerm, listName);
  if (!list) return;
  safely('view_item_list', () => {
    const items = products.map((product) =>
      withFallbacks<Ga4Item>(
        {
          item_id: product.masterProductId,
          item_name: product.name,
          item_brand: getBrandForDisplay(),
          item_category: product.c_departmentName,
          item_category2: product.c_className,
          item_category3: product.c_subClassName,
          item_variant: product.c_refinementColor,
          item_list_id: list.id,
          item_list_name: list.name,
          price: product.c_promotionalPrice || product.salePrice || product.listPrice,
        },
        listFallback,
      ),
    );
    appsFlyerListViewEvent({
      af_content_type: list.name,
      af_content_list: products.map(({ masterProductId }) => masterProductId),
    });
    logAnalyticsEvent('view_item_list', { item_list_id: list.id, item_list_name: list.name, items });
  });
}

const itemOf = (product: Product, price: number | undefined) =>
  withFallbacks<Ga4Item>({
    item_id: product.id,
    item_name: product.name,
    item_brand: getBrandForDisplay(),
    item_category: product.departmentName,
    item_category2: product.className,
    item_category3: product.subClassName,
    item_variant: product.refinementColor,
    price,
  });

/** Resolves when the analytics service has accepted the event; rejects otherwise. */
export async function analyticsSelectItemEvent(
  product: Product | null | undefined,
  price: number | undefined,
  list?: ProductListName,
): Promise<void> {
  if (!product) return;
  await logEvent('select_item', {
    ...withFallbacks({ item_list_id: list?.id, item_list_name: list?.name }),
    items: [itemOf(product, price)],
  });
}

export function analyticsViewItemEvent(product: Product | null | undefined, price: number | undefined): void {
  if (!product) return;
  logAnalyticsEvent('view_item', {
    value: price || undefined,
    currency: getCurrency(),
    items: [{ ...itemOf(product, price), quantity: 1 }],
  });
}

/**
 * Sends `view_item` whenever the page gains focus or shows another product. `select_item` is sent only
 * once per master product, not again for its other colours.
 */
export function useProductView(
  product: Product | null | undefined,
  price: number | undefined,
  route: { params?: { category?: ProductListName } },
): void {
  const selectedMaster = useRef('');
  const shown = useRef({ product, price, list: route.params?.category });
  useEffect(() => {
    shown.current = { product, price, list: route.params?.category };
  });

  // Depend on the id only: stock and heart updates replace the product object.
  const productId = product?.id;
  useFocusEffect(
    useCallback(() => {
      const { product: seen, price: seenPrice, list } = shown.current;
      if (!seen || seen.id !== productId) return;
      const report = async () => {
        if (seen.masterProductId !== selectedMaster.current) await analyticsSelectItemEvent(seen, seenPrice, list);
        analyticsViewItemEvent(seen, seenPrice);
        selectedMaster.current = seen.masterProductId;
      };
      // A failed `select_item` is retried at the next focus.
      report().catch((error: unknown) =>
        LogService.error('Analytics', 'The event select_item could not be sent', error),
      );
    }, [productId]),
  );
}

const firstSkuId = ({ skus }: Product) => (Array.isArray(skus) ? skus : Object.values(skus ?? {}).flat())[0]?.skuId;

/** Tells all services but the analytics one that a product page is looked at. */
export function productDetailsViewEvent(
  product: Product,
  price: number | undefined,
  categoryId: string | undefined,
  sessionId: string | undefined,
  userId: string | undefined,
  visualSearchInfo: SyteEventInfo | undefined,
  profile: object | null | undefined,
  userProfile: { personalInfo?: PersonalInfo } | undefined,
  isSignedInMember: boolean,
): void {
  safely('af_content_view', () =>
    appsFlyerContentViewEvent({
      af_price: price,
      af_content_type: product.primaryCategoryId,
      af_content_id: product.id,
      af_content: firstSkuId(product),
      af_currency: getCurrency(),
    }),
  );
  facebookPushEvent(SOCIAL_EVENTS.FB_VIEWEDCONTENT);
  safely('fe_page_view', () => syteProductView(product.id, sessionId, userId));
  if (visualSearchInfo) {
    safely('fe_offer_click', () => syteResultClicked(product.id, sessionId, userId, visualSearchInfo));
  }
  if (isSignedInMember && product && userProfile && profile && categoryId) {
    void AttentiveService.productView({ product, userProfile: userProfile.personalInfo });
  }
}

/** A member adds a product to the bag from its page: which ribbon it wore. */
export function addingToCartBadges(
  itemId: string,
  itemName: string,
  creativeName: string,
  price: number | undefined,
  itemCategory = '',
  itemVariant?: string,
  itemListId?: string,
  itemListName?: string,
  itemBrand: string = getBrandForDisplay(),
): void {
  logAnalyticsEvent('view_promotion', {
    creative_name: creativeName,
    items: [
      {
        item_id: itemId,
        item_name: itemName,
        item_brand: itemBrand,
        item_category: itemCategory,
        item_variant: itemVariant,
        item_list_id: itemListId,
        item_list_name: itemListName,
        price,
        quantity: 1,
      },
    ],
  });
}
