import { ACTIONS } from '@/constants/actions';
import type { PickupChoice, ShippingMethod } from '@/domain/basket';
import type { PickupStore } from '@/domain/stores';

import { makeActionCreator } from './actionCreator';
import type { OlderPickup, PickupReport } from './cart';

export const requestShippingMethods = makeActionCreator(ACTIONS.REQUEST_SHIPPING_METHODS);
export const receiveShippingMethods = makeActionCreator<[shippingMethods: ShippingMethod[]]>(
  ACTIONS.RECEIVE_SHIPPING_METHODS,
  'shippingMethods',
);
/**
 * Only selects the method in the Redux store. The thunk with the same name in `store/checkout` also sends it to the
 * shop.
 */
export const setShippingMethod = makeActionCreator<[shippingMethodId: string]>(
  ACTIONS.SET_SHIPPING_METHOD,
  'shippingMethodId',
);
export const unsetShippingMethod = makeActionCreator(ACTIONS.UNSET_SHIPPING_METHOD);
export const requestShippingScreenValidation = makeActionCreator(ACTIONS.REQUEST_SHIPPING_SCREEN_VALIDATION);
export const receiveShippingScreenValidation = makeActionCreator(ACTIONS.RECEIVE_SHIPPING_SCREEN_VALIDATION);

export const setInitialStoresAvailabilityBOPIS = makeActionCreator<[initialAvailableStores: PickupStore[]]>(
  ACTIONS.SET_INITIAL_STORES_AVAILABILITY_BOPIS,
  'initialAvailableStores',
);
export const setStoresAvailabilityBOPIS = makeActionCreator<[availableStores: PickupStore[]]>(
  ACTIONS.SET_STORES_AVAILABILITY_BOPIS,
  'availableStores',
);
export const setSelectedBopisStore = makeActionCreator<[selectedBopisStore: PickupChoice]>(
  ACTIONS.SET_SELECTED_BOPIS_STORE,
  'selectedBopisStore',
);
export const unsetSelectedBopisStore = makeActionCreator(ACTIONS.UNSET_SELECTED_BOPIS_STORE);
export const setPickupUserBOPIS = makeActionCreator<[pickupUser: OlderPickup['pickupUser']]>(
  ACTIONS.SET_PICKUP_USER_BOPIS,
  'pickupUser',
);
export const unsetPickupUserBOPIS = makeActionCreator(ACTIONS.UNSET_PICKUP_USER_BOPIS);
/** Pass the form instance, not the React ref: the store would freeze the ref, and React couldn't update it any more. */
export const setPickupUserFormRef = makeActionCreator<[pickupUserFormRef: unknown]>(
  ACTIONS.SET_PICKUP_USER_FORM_REF,
  'pickupUserFormRef',
);
export const setGABOPIS = makeActionCreator<[data: Partial<PickupReport>]>(ACTIONS.SET_GA_BOPIS, 'data');
export const clearGABOPIS = makeActionCreator(ACTIONS.CLEAR_GA_BOPIS);
