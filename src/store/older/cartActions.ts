import { createAction } from '@reduxjs/toolkit';

import { analyticsLineAddedEvent } from '@/analytics/olderEvents';
import { EnableWishlistInCartFeatureFlag, isFeatureActive } from '@/config/featureFlags';
import { ACTIONS } from '@/constants/actions';
import type { Basket, GiftCardDetails } from '@/domain/basket';
import { findLine } from '@/services/cart/basketLines';
import { removeProductFromBasket, updateCartItem as updateLine } from '@/services/cart/baskets';
import { CartService } from '@/services/cart/CartService';
import {
  cartItemMapper,
  type MappedCart,
  type MappedCartItem,
  type MappedOrderSummary,
  orderSummaryMapper,
} from '@/services/cart/mappers';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { faultOf } from '@/services/http/client';
import { FaultType } from '@/services/http/faults';
import { succeeds } from '@/services/logged';

import type { AppThunk } from '..';
import { addItem, change, getOrLoadBag, putGiftCard, take, updateCartItem as updateLineAndTell } from '../cart/changes';
import type { StoreAccess } from '../cart/operation';
import { fetchProductsContent, readBasket } from '../cart/reading';
import { marketingCloudAddToCartEvent, marketingCloudUpdateLineItemEvent } from '../marketingCloud';
import { sameCustomer } from '../profile/currentCustomer';
import { withErrorToast } from '../requests';
import { addToastI18n } from '../toasts';
import { fetchWishlistCarousel } from '../wishlist';
import { makeActionCreator } from './actionCreator';
import { SET_IS_CART_ITEM_MOVING_TO_WISHLIST, STOP_FETCHING_CART } from './cart';
import { unsetShippingAddress } from './checkoutAddressActions';
import { unsetBillingAddress } from './checkoutPaymentActions';
import {
  clearGABOPIS,
  unsetPickupUserBOPIS,
  unsetSelectedBopisStore,
  unsetShippingMethod,
} from './checkoutShippingActions';
import { resetECardField, setGiftCardAdded, setGiftCardNotAdded } from './giftCards';

interface ReceivedLines {
  cartItems: MappedCartItem[];
  cartInfo: Omit<MappedCart, 'cartItems'>;
  receivedAt: number;
  isOneClick: boolean;
}

export const isInvalidCheckoutScreen = createAction(ACTIONS.IS_INVALID_CHECKOUT_SCREEN);
export const requestCartItems = createAction(ACTIONS.REQUEST_CART_ITEMS);
export const receiveCartItems = createAction<ReceivedLines>(ACTIONS.RECEIVE_CART_ITEMS);
// The payload of the next three actions is the index of a line in `cartItems`.
export const incrementCartItem = createAction<number>(ACTIONS.INCREMENT_CART_ITEM);
export const decrementCartItem = createAction<number>(ACTIONS.DECREMENT_CART_ITEM);
export const removeCartItem = createAction<number>(ACTIONS.REMOVE_CART_ITEM);
export const requestAddToCart = createAction(ACTIONS.REQUEST_ADD_TO_CART);
export const receiveAddToCart = createAction(ACTIONS.RECEIVE_ADD_TO_CART);
export const setActiveEditMenu = createAction<MappedCartItem>(ACTIONS.SET_ACTIVE_EDIT_MENU);
export const unsetActiveEditMenu = createAction(ACTIONS.UNSET_ACTIVE_EDIT_MENU);
export const setCartItemActiveOverlay = createAction<MappedCartItem>(ACTIONS.SET_CART_ITEM_ACTIVE_OVERLAY);
export const unsetCartItemActiveOverlay = createAction(ACTIONS.UNSET_CART_ITEM_ACTIVE_OVERLAY);
export const clearCartItems = createAction(ACTIONS.CLEAR_CART_ITEMS);
export const requestOrderSummary = createAction(ACTIONS.REQUEST_ORDER_SUMMARY);
export const receiveOrderSummary = createAction<MappedOrderSummary>(ACTIONS.RECEIVE_ORDER_SUMMARY);
export const stopFetchingCart = createAction(STOP_FETCHING_CART);
export const setIsCartItemMovingToWishlist = makeActionCreator<[isMoving: boolean]>(
  SET_IS_CART_ITEM_MOVING_TO_WISHLIST,
  'isMovingCartItemToWislist',
);

const SCOPE = 'CartActions';

/** Runs an operation. If it fails, shows a toast and rejects. Shows no toast if the customer has signed out. */
const orErrorToast = <Result>({ dispatch, getState }: StoreAccess, operation: string, work: () => Promise<Result>) =>
  withErrorToast(dispatch, SCOPE, operation, work, sameCustomer(getState));

/** Runs a request. Rejects if the customer has signed out meanwhile, so that the caller doesn't continue. */
async function whileHere<Result>({ getState }: StoreAccess, work: () => Promise<Result>): Promise<Result> {
  const isHere = sameCustomer(getState);
  const result = await work();
  if (!isHere()) throw new Error('The customer has signed out.');
  return result;
}

const changeBag = (store: StoreAccess, send: (basketId: string) => Promise<Basket>): Promise<Basket> =>
  whileHere(store, () =>
    change(store, async () => {
      const { basket_id } = await getOrLoadBag(store);
      return take(store, () => send(basket_id));
    }),
  );

/** Reads the bag again. This also updates the older summaries (`basketCopies.ts`). */
export const fetchOrderSummary = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const store = { dispatch, getState };
  const read = async () => {
    dispatch(requestOrderSummary());
    await readBasket(store);
    // Normally, the loaded basket ends the loading state. While an order is being paid, `readBasket` loads no basket,
    // so end the loading state here.
    const { cartNew, orderSummary } = getState();
    if (orderSummary.isFetching) dispatch(receiveOrderSummary(orderSummaryMapper(cartNew)));
  };
  await succeeds(orErrorToast(store, 'fetchOrderSummary', () => underActivityIndicator(read)));
};

/**
 * Changes size and quantity of a line. If the quantity exceeds the stock that the open product page has loaded, the
 * quantity becomes 1.
 */
export const updateCartItem = (itemId: string, skuId: string, quantity: number) =>
  updateLineAndTell({ itemId, sku: skuId, quantity });

/** Clears the address, delivery method and store that were chosen for an order. */
export const clearOrderInfo = (): AppThunk => (dispatch) => {
  dispatch(unsetShippingAddress());
  dispatch(unsetShippingMethod());
  dispatch(unsetSelectedBopisStore());
  dispatch(unsetPickupUserBOPIS());
  dispatch(clearGABOPIS());
  dispatch(unsetBillingAddress());
};

/** Reads the bag and stores its lines, unless the customer has signed out during the request. */
const listLines =
  (read: () => Promise<MappedCart>): AppThunk<Promise<MappedCart>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const cart = await read();
    const { cartItems, ...cartInfo } = cart;
    if (isWanted()) dispatch(receiveCartItems({ cartItems, cartInfo, receivedAt: Date.now(), isOneClick: false }));
    return cart;
  };

/** Reads the bag and the products of its lines. Never rejects: resolves with the error on failure. */
export const fetchCartItems = (): AppThunk<Promise<MappedCart | Error>> => (dispatch, getState) => {
  const store = { dispatch, getState };
  const read = async () => {
    await readBasket(store);
    const asked = await fetchProductsContent(store);
    // Lines may have been added during the request. Their products aren't in `asked`, but may be in the Redux store.
    const { basket, products } = getState().cartNew;
    return cartItemMapper({ products: { data: [...asked, ...products] }, basket });
  };
  dispatch(requestCartItems());
  return orErrorToast(store, 'fetchCartItems', () => dispatch(listLines(read))).catch((error: Error) => error);
};

/** Like `fetchCartItems`, for a basket that has already been read. Resolves with undefined on failure. */
export const updateCartItemsFromBasket =
  (basket: Basket): AppThunk<Promise<MappedCart | undefined>> =>
  (dispatch, getState) => {
    const list = () => dispatch(listLines(() => CartService.getItemsFromBasket(basket)));
    return orErrorToast({ dispatch, getState }, 'updateCartItemsFromBasket', list).catch(() => undefined);
  };

/** Removes a line from the bag. `index`: position in `cartItems`. `itemId`: id of the line at the shop. */
export const deleteCartItem =
  (index: number, itemId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const remove = async () => {
      await changeBag(store, (basketId) => removeProductFromBasket(basketId, itemId));
      dispatch(removeCartItem(index));
      await dispatch(fetchOrderSummary());
    };
    await succeeds(orErrorToast(store, 'deleteCartItem', () => underActivityIndicator(remove)));
  };

/** Adds one piece of a size to the bag. Resolves with false on failure. */
export const handleAddToCart =
  (skuId: string): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    const add = async () => {
      const basket = await whileHere(store, () =>
        change(store, async () => {
          await getOrLoadBag(store);
          return addItem(store, { product_id: skuId, quantity: 1 });
        }),
      );
      const line = findLine(basket, skuId);
      analyticsLineAddedEvent(line);
      const { c_variationGroupId: _id = '', price, product_name: name } = line ?? {};
      void dispatch(marketingCloudAddToCartEvent({ _id, quantity: 1, price, name }));
      dispatch(receiveAddToCart());
      void dispatch(fetchCartItems());
    };
    dispatch(requestAddToCart());
    return succeeds(orErrorToast(store, 'handleAddToCart', add));
  };

const NOTICE_MS = 2000;

/** Adds a gift card to the bag. Sets `giftCards.giftCardAdded` for two seconds. */
export const handleAddGiftCardToCart =
  (card: GiftCardDetails): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const add = async () => {
      await whileHere(store, () => putGiftCard(card, store));
      dispatch(setGiftCardAdded());
      void dispatch(fetchCartItems());
      dispatch(receiveAddToCart());
      if (card.electronic) dispatch(resetECardField());
      setTimeout(() => dispatch(setGiftCardNotAdded()), NOTICE_MS);
    };
    await succeeds(orErrorToast(store, 'handleAddGiftCardToCart', add));
  };

/** Changes size and quantity of a line. A quantity of 0 removes the line. */
export const updateCartQuantity =
  (itemId: string, skuId: string, quantity: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const isHere = sameCustomer(getState);
    const update = async () => {
      try {
        await changeBag(store, (basketId) => updateLine(basketId, itemId, { product_id: skuId, quantity }));
      } catch (error) {
        if (!isHere() || faultOf(error) !== FaultType.ProductItemNotAvailableException) throw error;
        dispatch(addToastI18n(SCOPE, 'updateCartQuantity/OutOfStock', error));
      }
      void dispatch(marketingCloudUpdateLineItemEvent({ _id: skuId, quantity, price: 0 }));
      await dispatch(fetchOrderSummary());
    };
    await succeeds(orErrorToast(store, 'updateCartQuantity', () => underActivityIndicator(update)));
  };

/** Reads the totals. Also reads the wishlist below the bag if its feature flag is on. */
export const fetchCartData = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  await dispatch(fetchOrderSummary());
  if (isFeatureActive(getState().featureFlags, EnableWishlistInCartFeatureFlag)) void dispatch(fetchWishlistCarousel());
};
