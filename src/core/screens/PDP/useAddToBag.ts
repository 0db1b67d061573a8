import { useState } from 'react';

import { addingToCartBadges } from '@/analytics/productEvents';
import { AttentiveService } from '@/analytics/smsMarketing';
import { NAV, TAB } from '@/constants/navigation';
import type { Product } from '@/domain/product';
import type { RouteParams } from '@/routing/routeParams';
import { succeeds } from '@/services/logged';
import { useAppDispatch } from '@/store';
import { addProductToCart, updateCartItem } from '@/store/cart';
import { fetchProductAvailability } from '@/store/PDP';
import { withErrorToast } from '@/store/requests';
import { triggerMetricEvent } from '@/store/siteSpect';
import { ToastReset } from '@/store/toasts';
import { addWishlistItem, getWishlistIdsByItemString, updateWishlistItem } from '@/store/wishlist';

import { openSignIn, type ProductPageNavigation, usePageGetter } from './pageGetter';

function badgeOf({ isAlmostGone, isBestseller }: Product) {
  if (isAlmostGone) return 'almostGone';
  return isBestseller ? 'bestseller' : 'regular';
}

const BAG_METRIC = 'Add to Cart (Engine API)';

interface AddToBagProps {
  navigation: ProductPageNavigation;
  params: RouteParams['ProductPage'];
  page: number;
  /** True if the button replaces an item of the bag or the wishlist instead of adding one to the bag. */
  isEditing: boolean;
  /** Selects the same size in reloaded product data, if it is still available. */
  keepSize: (product: Product) => void;
}

/** Returns a function that adds the chosen size to the bag, or replaces the edited item with it. */
export function useAddToBag({ navigation, params, page, isEditing, keepSize }: AddToBagProps): () => Promise<void> {
  const dispatch = useAppDispatch();
  const read = usePageGetter(page);

  const reportAdding = (skuId: string, product: Product, price: number | null) => {
    const { state } = read();
    const { categoryId } = state.subCategories[params.tab ?? TAB.HOME];
    const listName =
      categoryId === 'Search Results' ? categoryId : `Category Page - ${categoryId || product.primaryCategoryId}`;
    addingToCartBadges(badgeOf(product), {
      skuId,
      name: product.name ?? '',
      price: price ?? undefined,
      categoryId: product.primaryCategoryId,
      colorName: product.colorName,
      list: { id: categoryId, name: listName },
    });
    const metric = state.siteSpect.metrics.find(({ Name }) => Name.includes(BAG_METRIC));
    if (metric) void dispatch(triggerMetricEvent({ MetricIDMain: metric.ID }));
    void AttentiveService.addToCart({
      product,
      userProfile: state.userProfile.personalInfo,
      selectedSkuId: skuId,
      selectedPrice: price ?? undefined,
    });
  };

  const findEntry = (id = '') => getWishlistIdsByItemString(read().state.wishlist.itemsInWishlistWithIds, id);
  // Needed to find the edited entry after the heart on this page has changed its size.
  const [editedColorId] = useState(() => findEntry(params.itemId)?.displayId);
  const saveToWishlist = (itemId: string, sku: string, product: Product) => {
    // The heart may also have removed the edited entry, or added the shown colour.
    const entry = findEntry(itemId) ?? findEntry(editedColorId) ?? findEntry(product.id);
    return entry?.id
      ? dispatch(updateWishlistItem({ productId: entry.displayId, idToRemove: entry.id, idToAdd: sku })).unwrap()
      : dispatch(addWishlistItem({ item: product, id: sku, addFrom: 'PDP', productId: product.id })).unwrap();
  };

  const replaceLine = async (itemId: string, sku: string, product: Product) => {
    if (params.isWishlistItem) {
      // Remove the message of an earlier attempt.
      dispatch(ToastReset());
      const save = async () => saveToWishlist(itemId, sku, product);
      if (!(await succeeds(withErrorToast(dispatch, 'Wishlist', 'update', save)))) return;
    } else {
      await dispatch(updateCartItem({ itemId, sku, quantity: params.quantity ?? 1 }));
    }
    // Don't go back twice if the customer has already left the page during the request.
    if (navigation.isFocused()) navigation.goBack();
  };

  const addToBag = async () => {
    const { own, product, isMember } = read();
    const sku = own?.selectedSkuId;
    if (!product || !sku) return;
    if (!isMember) return openSignIn(navigation, { key: NAV.TABS.LANDING_SIGN_UP, addingToMyCart: true });
    reportAdding(sku, product, own.selectedPrice);
    if (isEditing && params.itemId) await replaceLine(params.itemId, sku, product);
    else await fillBag(sku, product);
  };
  const fillBag = async (sku: string, product: Product) => {
    const added = await dispatch(addProductToCart({ productId: sku }));
    if (!addProductToCart.rejected.match(added)) return;
    // The request may have failed because the size is sold out: reload the stock.
    const stock = await dispatch(fetchProductAvailability({ product, loader: false, isUncached: true }));
    if (fetchProductAvailability.fulfilled.match(stock) && read().product?.id === product.id) keepSize(stock.payload);
  };

  return addToBag;
}
