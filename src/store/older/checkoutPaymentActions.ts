import { ACTIONS } from '@/constants/actions';
import type { AddressFormRecord } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';

import type { AppThunk } from '..';
import { makeActionCreator } from './actionCreator';

export * from './walletActions';

export const addPaymentError = makeActionCreator<[error: string]>(ACTIONS.ADD_PAYMENT_ERROR, 'error');
export const clearPaymentErrors = makeActionCreator(ACTIONS.CLEAR_PAYMENT_ERRORS);
export const setBillingAddress = makeActionCreator<[index: number, billingAddress: Partial<AddressFormRecord>]>(
  ACTIONS.SET_BILLING_ADDRESS,
  'index',
  'billingAddress',
);
export const unsetBillingAddress = makeActionCreator(ACTIONS.UNSET_BILLING_ADDRESS);
export const setPaymentType = makeActionCreator<[paymentType: string | null]>(ACTIONS.SET_PAYMENT_TYPE, 'paymentType');
export const requestPlacingOrder = makeActionCreator(ACTIONS.REQUEST_PLACING_ORDER);
export const receivePlacingOrder = makeActionCreator(ACTIONS.RECEIVE_PLACING_ORDER);
export const receiveCompleteOrderConfirmation = makeActionCreator<[data: Partial<ShopOrder>]>(
  ACTIONS.RECEIVE_COMPLETE_ORDER_CONFIRMATION,
  'data',
);

/** Adds an error code to `cart.paymentErrors`, unless the list already contains it. */
export const handleAddPaymentError =
  (code: string): AppThunk =>
  (dispatch, getState) => {
    if (!getState().cart.paymentErrors.includes(code)) dispatch(addPaymentError(code));
  };
