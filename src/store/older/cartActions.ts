import { createAction } from '@reduxjs/toolkit';

import { analyticsLineAddedEvent } from '@/analytics/olderEvents';
import { EnableWishlistInCartFeatureFlag, isFeatureActive } from '@/config/featureFlags';
import { ACTIONS } from '@/constants/actions';
import type { Basket, GiftCardDetails } from '@/domain/basket';
import { linesOf } from '@/services/cart/basketLines';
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
import { addItem, bagOf, change, putGiftCard, take, updateCartItem as updateLineAndTell } from '../cart/changes';
import type { StoreAccess } from '../cart/operation';
import { fetchProductsContent, readBasket } from '../cart/reading';
import { marketingCloudAddToCartEvent, marketingCloudUpdateLineItemEvent } from '../marketingCloud';
import { sameCustomer } from '../profile/customerOf';
import { orToast } from '../requests';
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
// These three take the position of a line in the slot.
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

/** For operations that never reject: the customer is told of a failure, unless they have left. */
const orTell = <Result>({ dispatch, getState }: StoreAccess, operation: string, work: () => Promise<Result>) =>
  orToast(dispatch, SCOPE, operation, work, sameCustomer(getState));

/** What follows a change is for the customer who made it: rejects when they have left meanwhile. */
async function whileHere<Result>({ getState }: StoreAccess, work: () => Promise<Result>): Promise<Result> {
  const isHere = sameCustomer(getState);
  const result = await work();
  if (!isHere()) throw new Error('The customer has left.');
  return result;
}

const changeBag = (store: StoreAccess, send: (basketId: string) => Promise<Basket>): Promise<Basket> =>
  whileHere(store, () =>
    change(store, async () => {
      const { basket_id } = await bagOf(store);
      return take(store, () => send(basket_id));
    }),
  );

/** Reads the bag anew. Its summaries follow by themselves. */
export const fetchOrderSummary = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const store = { dispatch, getState };
  const read = async () => {
    dispatch(requestOrderSummary());
    await readBasket(store);
    // A bag that is being paid stays the same, and nothing follows it.
    const { cartNew, orderSummary } = getState();
    if (orderSummary.isFetching) dispatch(receiveOrderSummary(orderSummaryMapper(cartNew)));
  };
  await succeeds(orTell(store, 'fetchOrderSummary', () => underActivityIndicator(read)));
};

/** Puts another size into a line. What the product page doesn't have in this quantity becomes one piece. */
export const updateCartItem = (itemId: string, skuId: string, quantity: number) =>
  updateLineAndTell({ itemId, sku: skuId, quantity });

/** Forgets what was chosen for an order. */
export const clearOrderInfo = (): AppThunk => (dispatch) => {
  dispatch(unsetShippingAddress());
  dispatch(unsetShippingMethod());
  dispatch(unsetSelectedBopisStore());
  dispatch(unsetPickupUserBOPIS());
  dispatch(clearGABOPIS());
  dispatch(unsetBillingAddress());
};

/** Lists in the slot what is read, unless the customer leaves meanwhile. */
const listLines =
  (read: () => Promise<MappedCart>): AppThunk<Promise<MappedCart>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const cart = await read();
    const { cartItems, ...cartInfo } = cart;
    if (isWanted()) dispatch(receiveCartItems({ cartItems, cartInfo, receivedAt: Date.now(), isOneClick: false }));
    return cart;
  };

/** Reads the bag with the products of its lines. Answers with the failure if there is one. */
export const fetchCartItems = (): AppThunk<Promise<MappedCart | Error>> => (dispatch, getState) => {
  const store = { dispatch, getState };
  const read = async () => {
    await readBasket(store);
    const asked = await fetchProductsContent(store);
    // The bag may have changed meanwhile, and the products of its new lines may be there already.
    const { basket, products } = getState().cartNew;
    return cartItemMapper({ products: { data: [...asked, ...products] }, basket });
  };
  dispatch(requestCartItems());
  return orTell(store, 'fetchCartItems', () => dispatch(listLines(read))).catch((error: Error) => error);
};

/** The same with a basket that is at hand. Answers with nothing if that fails. */
export const updateCartItemsFromBasket =
  (basket: Basket): AppThunk<Promise<MappedCart | undefined>> =>
  (dispatch, getState) => {
    const list = () => dispatch(listLines(() => CartService.getItemsFromBasket(basket)));
    return orTell({ dispatch, getState }, 'updateCartItemsFromBasket', list).catch(() => undefined);
  };

/** Takes a line out of the bag: by its position in the slot, and by its own id. */
export const deleteCartItem =
  (index: number, itemId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const remove = async () => {
      await changeBag(store, (basketId) => removeProductFromBasket(basketId, itemId));
      dispatch(removeCartItem(index));
      await dispatch(fetchOrderSummary());
    };
    await succeeds(orTell(store, 'deleteCartItem', () => underActivityIndicator(remove)));
  };

/** Puts one piece of a size into the bag. Tells whether that went well. */
export const handleAddToCart =
  (skuId: string): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    const add = async () => {
      const basket = await whileHere(store, () =>
        change(store, async () => {
          await bagOf(store);
          return addItem(store, { product_id: skuId, quantity: 1 });
        }),
      );
      const line = linesOf(basket).find(({ product_id }) => product_id === skuId);
      analyticsLineAddedEvent(line);
      const { c_variationGroupId: _id = '', price, product_name: name } = line ?? {};
      void dispatch(marketingCloudAddToCartEvent({ _id, quantity: 1, price, name }));
      dispatch(receiveAddToCart());
      void dispatch(fetchCartItems());
    };
    dispatch(requestAddToCart());
    return succeeds(orTell(store, 'handleAddToCart', add));
  };

const NOTICE_MS = 2000;

/** Puts a gift card into the bag. For a moment the slot of the gift cards says so. */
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
    await succeeds(orTell(store, 'handleAddGiftCardToCart', add));
  };

/** Puts another size or quantity into a line; none removes it. */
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
    await succeeds(orTell(store, 'updateCartQuantity', () => underActivityIndicator(update)));
  };

/** What the bag screen needs: totals, and the wishlist where it stands under the bag. */
export const fetchCartData = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  await dispatch(fetchOrderSummary());
  if (isFeatureActive(getState().featureFlags, EnableWishlistInCartFeatureFlag)) void dispatch(fetchWishlistCarousel());
};
