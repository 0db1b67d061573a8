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

/** The fields of a product that the list view event contains. */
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

/** Rejects if the analytics service doesn't accept the event. */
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
 * Sends `view_item` whenever the page gains focus or shows another product or colour. Sends `select_item` when the page
 * opens or shows another product, but not when only the colour changes.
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

  // Depend only on the id. The product object is also replaced when its stock or number of hearts changes, which must
  // not send the events again.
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
      // A failed `select_item` is sent again when the page next gains focus.
      report().catch((error: unknown) =>
        LogService.error('Analytics', 'The event select_item could not be sent', error),
      );
    }, [productId]),
  );
}

const firstSkuId = ({ skus }: Product) => (Array.isArray(skus) ? skus : Object.values(skus ?? {}).flat())[0]?.skuId;

interface ProductDetailsView {
  product: Product;
  price: number | undefined;
  /** Current category of the tab that shows the product. */
  categoryId?: string;
  sessionId?: string;
  userId?: string;
  /** Set only if the product was opened from visual-search results. */
  visualSearchInfo?: SyteEventInfo;
  personalInfo?: PersonalInfo;
  isSignedInMember: boolean;
}

/**
 * Reports a product page view to the services for advertising, visual search and SMS marketing. `useProductView`
 * reports the view to the analytics service.
 */
export function productDetailsViewEvent(view: ProductDetailsView): void {
  const { product, price, categoryId, sessionId, userId, visualSearchInfo, personalInfo } = view;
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
    safely('fe_offer_click', () =>
      syteResultClicked({ productId: product.id, sessionId, userId, info: visualSearchInfo }),
    );
  }
  if (view.isSignedInMember && personalInfo && categoryId) {
    void AttentiveService.productView({ product, userProfile: personalInfo });
  }
}

interface BadgedItem {
  /** Id of the chosen size. */
  skuId: string;
  name: string;
  price: number | undefined;
  categoryId?: string;
  colorName?: string;
  list?: Partial<ProductListName>;
}

/** Reports a product's badge when a signed-in member adds the product to the bag, or edits it in the bag or wishlist. */
export function addingToCartBadges(badge: 'almostGone' | 'bestseller' | 'regular', item: BadgedItem): void {
  logAnalyticsEvent('view_promotion', {
    creative_name: badge,
    items: [
      {
        item_id: item.skuId,
        item_name: item.name,
        item_brand: getBrandForDisplay(),
        item_category: item.categoryId ?? '',
        item_variant: item.colorName,
        item_list_id: item.list?.id,
        item_list_name: item.list?.name,
        price: item.price,
        quantity: 1,
      },
    ],
  });
}
