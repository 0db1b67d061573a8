import { ACTIONS } from '@/constants/actions';
import type { AddressFormRecord } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import type { MappedCart, MappedCartItem } from '@/services/cart/mappers';

import type { CheckoutChoices } from '../checkout/choices';
import { noStore } from '../checkout/pickup';
import { ADDRESS_STATE_FIELDS } from './addressForm';
import type { Cases } from './cases';
import { noWallets, walletCases, type Wallets } from './wallets';

/** Totals of the bag. Incomplete until the lines have been read with `fetchCartItems`. */
type CartInfo = Partial<Omit<MappedCart, 'cartItems'>> &
  Pick<MappedCart, 'couponsOnProfile'> & { userMessage?: string };

/** The older fields of the slice `cart`. The slice also contains the customer's choices in the current checkout. */
export interface OlderCart extends Wallets {
  isFetching: boolean;
  isAddingToCart: boolean;
  /** True if a checkout step is invalid. No screen reports this any more, so the value stays false. */
  didInvalidate: boolean;
  isPlacingOrder: boolean;
  isMovingCartItemToWislist: boolean;
  shippingAddressIndex: number;
  billingAddressIndex: number;
  billingAddress: Partial<AddressFormRecord>;
  /** The last confirmed order. */
  successfulOrderConfirmation: Partial<ShopOrder>;
  cartBadge: number;
  cartItemActiveEditMenu: MappedCartItem | null;
  cartItemActiveOverlay: MappedCartItem | null;
  cartItems: MappedCartItem[];
  cartInfo: CartInfo;
  /** An empty object until the first lines or totals have been received. */
  isOneClick: boolean | object;
  /** Total of the order, including the part paid by gift cards. The subtotal if the shop returns no total. */
  orderTotalAmount?: number;
  lastUpdated?: number;
  /** Error codes without duplicates. */
  paymentErrors: string[];
  paymentType: string | null;
}

/** Details about store pick-up for analytics. No code reads them any more. */
export interface PickupReport {
  /** Stores near the address have been searched. */
  bopis_store: boolean;
  /** At least one of these stores has all items in stock. */
  bopis_2_hours_ava: boolean;
  /** The customer has chosen a store that has all items in stock. */
  bopis_store_selected_2_hours_ava: boolean;
}

export interface OlderPickup extends PickupReport {
  /** The person who will pick up the order. */
  pickupUser: Record<string, string>;
  pickupUserFormRef: unknown;
}

const noPickupReport: PickupReport = {
  bopis_store: false,
  bopis_2_hours_ava: false,
  bopis_store_selected_2_hours_ava: false,
};

export const noPickup: OlderPickup = {
  pickupUser: { name: '', lastName: '', email: '', phone: '' },
  pickupUserFormRef: null,
  ...noPickupReport,
};

export const olderCart: OlderCart = {
  isFetching: false,
  isAddingToCart: false,
  didInvalidate: false,
  isPlacingOrder: false,
  isMovingCartItemToWislist: false,
  shippingAddressIndex: 0,
  billingAddressIndex: 0,
  billingAddress: {},
  successfulOrderConfirmation: {},
  cartBadge: 0,
  cartItemActiveEditMenu: null,
  cartItemActiveOverlay: null,
  cartItems: [],
  cartInfo: { couponsOnProfile: [] },
  isOneClick: {},
  paymentErrors: [],
  paymentType: null,
  ...noWallets,
};

export const getTotalQuantityOfCartItems = (lines: readonly { quantity: number }[]): number =>
  lines.reduce((sum, { quantity }) => sum + quantity, 0);

export const getCartItemBySkuId = <Line extends { skuId?: string }>(
  lines: readonly Line[],
  skuId: string,
): Line | undefined => lines.find((line) => line.skuId === skuId);

/** Action types that are missing in `ACTIONS`. */
export const STOP_FETCHING_CART = 'STOP_FETCHING_CART';
export const SET_IS_CART_ITEM_MOVING_TO_WISHLIST = 'SET_IS_CART_ITEM_MOVING_TO_WISHLIST';

type Cart = CheckoutChoices;

const withPickup = (state: Cart, changes: Partial<Cart['bopis']>): Cart => ({
  ...state,
  bopis: { ...state.bopis, ...changes },
});

/**
 * Toggles `isFetching`. A checkout step has a request action that turns it on, and a receive action that turns it off.
 * If you dispatch only one of the two, also dispatch `STOP_FETCHING_CART`.
 */
const flipFetching = (state: Cart): Cart => ({ ...state, isFetching: !state.isFetching });

function withQuantity(state: Cart, index: number, change: 1 | -1): Cart {
  const quantity = (state.cartItems[index]?.quantity ?? 0) + change;
  if (!state.cartItems[index] || quantity < 1) return state;
  return {
    ...state,
    cartItems: state.cartItems.map((line, position) => (position === index ? { ...line, quantity } : line)),
    cartBadge: state.cartBadge + change,
  };
}

const bagCases: Cases<Cart> = {
  [ACTIONS.REQUEST_CART_ITEMS]: (state) => ({ ...state, isFetching: true, didInvalidate: false }),
  [ACTIONS.RECEIVE_CART_ITEMS]: (state, { payload: { cartItems, cartInfo, receivedAt, isOneClick } }) => {
    const orderTotalAmount = cartInfo.orderTotalAmount || cartInfo.subtotal || undefined;
    return {
      ...state,
      cartItems,
      cartBadge: getTotalQuantityOfCartItems(cartItems),
      cartInfo: { ...cartInfo, userMessage: '', couponsOnProfile: cartInfo.couponsOnProfile ?? [], orderTotalAmount },
      orderTotalAmount,
      lastUpdated: receivedAt,
      isOneClick,
      isFetching: false,
      didInvalidate: false,
    };
  },
  [ACTIONS.INCREMENT_CART_ITEM]: (state, { payload }) => withQuantity(state, payload, 1),
  [ACTIONS.DECREMENT_CART_ITEM]: (state, { payload }) => withQuantity(state, payload, -1),
  // Doesn't change `cartBadge`: the app reads the bag again after each removal, and the response updates the badge.
  [ACTIONS.REMOVE_CART_ITEM]: (state, { payload }) => ({
    ...state,
    cartItems: state.cartItems.filter((_, index) => index !== payload),
  }),
  [ACTIONS.SET_ACTIVE_EDIT_MENU]: (state, { payload }) => ({ ...state, cartItemActiveEditMenu: payload }),
  [ACTIONS.UNSET_ACTIVE_EDIT_MENU]: (state) => ({ ...state, cartItemActiveEditMenu: null }),
  [ACTIONS.SET_CART_ITEM_ACTIVE_OVERLAY]: (state, { payload }) => ({ ...state, cartItemActiveOverlay: payload }),
  [ACTIONS.UNSET_CART_ITEM_ACTIVE_OVERLAY]: (state) => ({ ...state, cartItemActiveOverlay: null }),
  [ACTIONS.REQUEST_ADD_TO_CART]: (state) => ({ ...state, isAddingToCart: true }),
  [ACTIONS.RECEIVE_ADD_TO_CART]: (state) => ({ ...state, isAddingToCart: false }),
  [ACTIONS.RECEIVE_ORDER_SUMMARY]: (state, { payload }) => {
    const { items, orderTotal, subtotal, shippingAmount, couponsOnProfile = [], isOneClick } = payload;
    return {
      ...state,
      cartItems: items,
      cartBadge: getTotalQuantityOfCartItems(items),
      cartInfo: { ...state.cartInfo, orderTotalAmount: orderTotal, subtotal, shippingAmount, couponsOnProfile },
      orderTotalAmount: orderTotal || subtotal || undefined,
      isOneClick,
    };
  },
  [ACTIONS.CLEAR_CART_ITEMS]: (state) => ({ ...state, cartBadge: 0, cartItems: [] }),
  [STOP_FETCHING_CART]: (state) => ({ ...state, isFetching: false }),
  [SET_IS_CART_ITEM_MOVING_TO_WISHLIST]: (state, { isMovingCartItemToWislist }) => ({
    ...state,
    isMovingCartItemToWislist,
  }),
};

const deliveryCases: Cases<Cart> = {
  [ACTIONS.REQUEST_ADDRESS_SCREEN_VALIDATION]: flipFetching,
  [ACTIONS.RECEIVE_ADDRESS_SCREEN_VALIDATION]: flipFetching,
  [ACTIONS.REQUEST_SHIPPING_SCREEN_VALIDATION]: flipFetching,
  [ACTIONS.RECEIVE_SHIPPING_SCREEN_VALIDATION]: flipFetching,
  [ACTIONS.IS_INVALID_CHECKOUT_SCREEN]: (state) => ({ ...state, isFetching: false, didInvalidate: true }),
  [ACTIONS.SET_SHIPPING_ADDRESS]: (state, { index, shippingAddress }) => ({
    ...state,
    shippingAddressIndex: index,
    shippingAddress: { ...shippingAddress },
  }),
  [ACTIONS.UNSET_SHIPPING_ADDRESS]: (state) => ({ ...state, shippingAddressIndex: 0, shippingAddress: {} }),
  [ACTIONS.REQUEST_SHIPPING_METHODS]: flipFetching,
  [ACTIONS.RECEIVE_SHIPPING_METHODS]: (state, { shippingMethods }) => {
    const shippingMethodId = state.selectedShippingMethod.shippingMethodId || shippingMethods[0]?.id;
    if (!shippingMethodId) return state;
    return {
      ...flipFetching(state),
      shippingMethods,
      selectedShippingMethod: { ...state.selectedShippingMethod, shippingMethodId },
      didInvalidate: false,
    };
  },
  [ACTIONS.SET_SHIPPING_METHOD]: (state, { shippingMethodId }) => ({
    ...state,
    selectedShippingMethod: { ...state.selectedShippingMethod, shippingMethodId },
  }),
  [ACTIONS.UNSET_SHIPPING_METHOD]: (state) => ({
    ...state,
    selectedShippingMethod: { shippingMethodId: null },
    shippingMethods: [],
  }),
};

const pickupCases: Cases<Cart> = {
  [ACTIONS.SET_INITIAL_STORES_AVAILABILITY_BOPIS]: (state, { initialAvailableStores }) =>
    withPickup(state, { initialAvailableStores }),
  [ACTIONS.SET_STORES_AVAILABILITY_BOPIS]: (state, { availableStores }) => withPickup(state, { availableStores }),
  [ACTIONS.SET_SELECTED_BOPIS_STORE]: (state, { selectedBopisStore }) => withPickup(state, { selectedBopisStore }),
  [ACTIONS.UNSET_SELECTED_BOPIS_STORE]: (state) => withPickup(state, { selectedBopisStore: noStore }),
  [ACTIONS.SET_PICKUP_USER_BOPIS]: (state, { pickupUser }) => withPickup(state, { pickupUser }),
  [ACTIONS.UNSET_PICKUP_USER_BOPIS]: (state) => withPickup(state, { pickupUser: noPickup.pickupUser }),
  [ACTIONS.SET_PICKUP_USER_FORM_REF]: (state, { pickupUserFormRef }) => withPickup(state, { pickupUserFormRef }),
  [ACTIONS.SET_GA_BOPIS]: (state, { data }) => withPickup(state, data),
  [ACTIONS.CLEAR_GA_BOPIS]: (state) => withPickup(state, { initialAvailableStores: [], ...noPickupReport }),
};

const paymentCases: Cases<Cart> = {
  [ACTIONS.ADD_PAYMENT_ERROR]: (state, { error }) => ({ ...state, paymentErrors: [...state.paymentErrors, error] }),
  [ACTIONS.CLEAR_PAYMENT_ERRORS]: (state) => ({ ...state, paymentErrors: [] }),
  [ACTIONS.SET_PAYMENT_TYPE]: (state, { paymentType }) => ({ ...state, paymentType }),
  [ACTIONS.SET_BILLING_ADDRESS]: (state, { index, billingAddress }) => ({
    ...state,
    billingAddressIndex: index,
    billingAddress: { ...billingAddress },
  }),
  [ACTIONS.UNSET_BILLING_ADDRESS]: (state) => ({
    ...state,
    billingAddressIndex: 0,
    billingAddress: ADDRESS_STATE_FIELDS,
  }),
  [ACTIONS.REQUEST_PLACING_ORDER]: (state) => ({ ...state, isPlacingOrder: true }),
  [ACTIONS.RECEIVE_PLACING_ORDER]: (state) => ({ ...state, isPlacingOrder: false }),
  [ACTIONS.RECEIVE_COMPLETE_ORDER_CONFIRMATION]: (state, { data }) => ({
    ...state,
    successfulOrderConfirmation: data,
    isFetching: false,
  }),
  ...walletCases,
};

/** Reducers of the slice `cart` for the older actions. */
export const cartCases: Cases<Cart> = { ...bagCases, ...deliveryCases, ...pickupCases, ...paymentCases };
