import type { StackScreenProps } from '@react-navigation/stack';
import { useRef, useState } from 'react';
import { Animated } from 'react-native';
import { type SharedValue, withDelay, withSequence, withSpring } from 'react-native-reanimated';
import { useStore } from 'react-redux';

import { addingToCartBadges } from '@/analytics/productEvents';
import { AttentiveService } from '@/analytics/smsMarketing';
import { KEYS, NAV, STACKS, TAB } from '@/constants/navigation';
import { delay, fadeIn, fadeOut } from '@/core/components/motion/fades';
import type { Product, ProductSku } from '@/domain/product';
import type { RouteParams } from '@/routing/routeParams';
import { type RootState, useAppDispatch } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { addProductToCart, updateCartItem } from '@/store/cart';
import {
  cleanSelectSize,
  fetchProduct,
  fetchProductAvailability,
  isOutOfStock,
  isRestockOptionAvailable,
  pageOf,
  type ProductPageState,
  selectLength,
  selectSize,
  submitRequestNotification,
} from '@/store/PDP';
import { saveOpenedSku } from '@/store/recommendations';
import { triggerMetricEvent } from '@/store/siteSpect';
import { cleanShopSimilar, fetchBoundsByURL, selectSimilarImage } from '@/store/visualSearch';
import {
  addWishlistItem,
  isHeartBusy,
  isHeartFilled,
  removeWishlistItem,
  resetItems,
  setItemToAddWhenLoggedIn,
  updateWishlistItem,
} from '@/store/wishlist';

import { NOTICE_MS, popUp } from './notices';

/** The sizes of a product in a length; without lengths all of them. */
export const sizesOf = ({ skus }: Pick<Product, 'skus'>, length: string | null): ProductSku[] =>
  Array.isArray(skus) ? skus : (skus[length ?? ''] ?? []);

const pricesOf = ({ listPrice, salePrice, promotionPrice, priceMax }: Product) => ({
  listPrice,
  salePrice,
  promotionPrice,
  priceMax,
});

function badgeOf({ isAlmostGone, isBestseller }: Product) {
  if (isAlmostGone) return 'almostGone';
  return isBestseller ? 'bestseller' : 'regular';
}

const BAG_METRIC = 'Add to Cart (Engine API)';
const LIKE_MS = 500;

interface ProductActionsProps extends Pick<StackScreenProps<RouteParams, 'ProductPage'>, 'navigation'> {
  params: RouteParams['ProductPage'];
  page: number;
  /** The page edits a line of the bag or the wishlist. */
  isEditing: boolean;
  /** Of colour, sizes and pictures while they change. */
  opacity: Animated.Value;
  flash: SharedValue<number>;
  restockNotice: Animated.Value;
  likeScale: Animated.Value;
  hasChosenSize: boolean;
  resetUIVariables: () => void;
}

/** What the customer does on the product page. Each action reads what is chosen at the moment of the press. */
export function useProductActions(props: ProductActionsProps) {
  const { navigation, params, page, isEditing, opacity, flash, restockNotice, likeScale, hasChosenSize } = props;
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const [colorChanging, setColorChanging] = useState(false);

  const read = () => {
    const state = store.getState();
    const own: ProductPageState | undefined = pageOf(state.PDP, page);
    return { state, own, product: own?.product, isMember: loggedIn(state) };
  };
  const signIn = (how: RouteParams['AuthScreen']) =>
    navigation.navigate(STACKS.LOGIN_STACK, { screen: KEYS.AUTH, params: how });

  const CTAClicked = (duration: number) => {
    flash.set(withSequence(withSpring(1), withDelay(duration, withSpring(0))));
  };

  const choose = (product: Product, sku: ProductSku) =>
    dispatch(
      selectSize({ productId: sku.skuId, size: sku.size.value, skus: product.skus, prices: pricesOf(product) }, page),
    );

  // --- Colour, size and length

  const selectColor = (productId: string) => {
    if (!productId || colorChanging) return;
    setColorChanging(true);
    fadeOut(opacity, () => void changeColor(productId));
  };
  const changeColor = async (productId: string) => {
    // The customer may have left the page while it faded.
    const isOnTop = store.getState().PDP.page === page;
    const loaded = isOnTop && (await dispatch(fetchProduct({ productId })));
    if (loaded) {
      keepSize(loaded);
      dispatch(saveOpenedSku({ productId }));
    }
    fadeIn(opacity);
    setColorChanging(false);
  };
  const keepSize = (product: Product) => {
    const { own, state } = read();
    if (!own?.selectedSize) return;
    const { selectedSize, selectedLength } = own;
    const sku = sizesOf(product, selectedLength).find(({ size }) => size.value === selectedSize);
    const isAvailable =
      sku?.inventory && (!isOutOfStock(sku.inventory) || isRestockOptionAvailable(sku.inventory, state.featureFlags));
    if (isAvailable) choose(product, sku);
    else dispatch(cleanSelectSize(undefined, page));
  };

  const sizeToTake = useRef<() => void>(undefined);
  const selectSizeOf = (skuId: string) => {
    const sizesNow = () => {
      const { own, product } = read();
      return own && product ? sizesOf(product, own.selectedLength) : [];
    };
    const pressed = sizesNow().find((one) => one.skuId === skuId);
    const take = () => {
      const { product } = read();
      // Another colour may have arrived since the press: it has the size under another number.
      const sku = sizesNow().find(({ size }) => size.value === pressed?.size.value);
      if (product && sku) choose(product, sku);
    };
    dispatch(saveOpenedSku({ productId: skuId }));
    if (hasChosenSize) return take();
    sizeToTake.current = take;
    // The foot of the page turns from a button into the product.
    fadeOut(opacity, () => {
      takeSize();
      delay(100, () => fadeIn(opacity));
    });
  };
  const takeSize = () => {
    sizeToTake.current?.();
    sizeToTake.current = undefined;
  };
  /** Counts a size that was pressed while the foot of the page still fades. */
  const chosenSkuId = () => {
    takeSize();
    return read().own?.selectedSkuId;
  };

  const chooseLength = (length: string) => {
    const { own, product } = read();
    if (!own || !product) return;
    const { selectedSize } = own;
    dispatch(selectLength(length, page));
    const sku = selectedSize && sizesOf(product, length).find(({ size }) => size.value === selectedSize);
    if (!sku) return;
    if (isOutOfStock(sku.inventory)) dispatch(cleanSelectSize(undefined, page));
    else choose(product, sku);
  };

  // --- Bag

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

  const replaceLine = async (itemId: string, sku: string) => {
    if (params.isWishlistItem) {
      const { itemsInWishlistWithIds } = store.getState().wishlist;
      // What is listed may be a colour whose sizes are listed too.
      const entry =
        itemsInWishlistWithIds.find(({ productId }) => productId === itemId) ??
        itemsInWishlistWithIds.find(({ displayId }) => displayId === itemId);
      if (entry?.id) {
        const { id: idToRemove, displayId: productId } = entry;
        await dispatch(updateWishlistItem({ productId, idToRemove, idToAdd: sku }));
      }
    } else {
      await dispatch(updateCartItem({ itemId, sku, quantity: params.quantity ?? 1 }));
    }
    // Meanwhile the customer may have gone back, or pressed twice.
    if (navigation.isFocused()) navigation.goBack();
  };

  const addToBag = () => {
    const { own, product, isMember } = read();
    const sku = own?.selectedSkuId;
    if (!product || !sku) return;
    if (!isMember) return signIn({ key: NAV.TABS.LANDING_SIGN_UP, addingToMyCart: true });
    reportAdding(sku, product, own.selectedPrice);
    if (isEditing && params.itemId) void replaceLine(params.itemId, sku);
    else void fillBag(sku, product);
  };
  const fillBag = async (sku: string, product: Product) => {
    const added = await dispatch(addProductToCart({ productId: sku }));
    if (!addProductToCart.rejected.match(added)) return;
    // Somebody else may have bought the last one.
    const stock = await dispatch(fetchProductAvailability({ product, loader: false }));
    if (fetchProductAvailability.fulfilled.match(stock) && read().product?.id === product.id) keepSize(stock.payload);
  };

  // --- Wishlist and restock notice

  const addToWishlist = () => {
    const { state, own, product, isMember } = read();
    if (!own || !product) return;
    const { selectedSkuId } = own;
    const isBusy = isHeartBusy(state, product.id);
    if (!isBusy) popUp(likeScale, LIKE_MS);
    const id = selectedSkuId ?? product.id;
    if (!isMember) {
      dispatch(setItemToAddWhenLoggedIn({ item: product, id, addFrom: 'PDP' }));
      return signIn({ addingToWishlist: true });
    }
    if (isBusy) return;
    if (!isHeartFilled(state, product.id)) {
      void dispatch(addWishlistItem({ item: product, id, addFrom: 'PDP', productId: product.id }));
      if (state.wishlist.items.length > 0) dispatch(resetItems());
      return;
    }
    const listed = state.wishlist.itemsInWishlistWithIds.filter(({ displayId }) => displayId === product.id);
    const idToRemove = listed[0]?.id;
    // With another size chosen the heart stays: that size takes the place of the listed one.
    if (selectedSkuId && idToRemove && !listed.some(({ productId }) => productId === selectedSkuId)) {
      void dispatch(updateWishlistItem({ productId: product.id, idToRemove, idToAdd: selectedSkuId }));
    } else {
      void dispatch(removeWishlistItem({ product, id: product.id }));
    }
  };

  const notifyMePressed = async () => {
    const { state, own, isMember } = read();
    if (!own?.selectedSkuId) return;
    props.resetUIVariables();
    if (!isMember) return signIn({ key: NAV.TABS.LANDING_SIGN_IN, isNotifyMe: true, notifyMe: restockNotice });
    const { email: userEmail = '', firstName } = state.userProfile.personalInfo ?? {};
    const answer = await dispatch(
      submitRequestNotification({ userEmail, selectedSkuId: own.selectedSkuId, firstName: firstName?.trim() }),
    );
    if (!answer?.success) return;
    popUp(restockNotice, NOTICE_MS.other);
    CTAClicked(NOTICE_MS.other);
  };

  const openShopSimilar = (imageUrl?: string) => {
    const { own, product } = read();
    if (!own || !product || !navigation.isFocused()) return;
    // A page below may have left its search.
    dispatch(cleanShopSimilar());
    if (imageUrl) {
      void dispatch(fetchBoundsByURL(imageUrl));
      dispatch(selectSimilarImage(imageUrl));
    }
    const { selectedSize, selectedLength } = own;
    // The page may have been opened from such results: they stay below it.
    navigation.push(STACKS.MODALS_STACK, {
      screen: 'ShopSimilarModalScreen',
      params: { product, selectedSize, selectedLength, isLoaded: true },
    });
  };

  return {
    join: () => signIn({ key: NAV.TABS.LANDING_SIGN_UP }),
    colorChanging,
    selectColor,
    selectSizeOf,
    chosenSkuId,
    chooseLength,
    addToBag,
    addToWishlist,
    askForRestock: () => void notifyMePressed(),
    openShopSimilar,
    CTAClicked,
  };
}
