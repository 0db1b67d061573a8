import { ACTIONS } from '@/constants/actions';
import type { AddressFormRecord } from '@/domain/basket';

import { makeActionCreator } from './actionCreator';

export const requestAddressScreenValidation = makeActionCreator(ACTIONS.REQUEST_ADDRESS_SCREEN_VALIDATION);
export const receiveAddressScreenValidation = makeActionCreator(ACTIONS.RECEIVE_ADDRESS_SCREEN_VALIDATION);
export const setShippingAddress = makeActionCreator<[index: number, shippingAddress: Partial<AddressFormRecord>]>(
  ACTIONS.SET_SHIPPING_ADDRESS,
  'index',
  'shippingAddress',
);
export const unsetShippingAddress = makeActionCreator(ACTIONS.UNSET_SHIPPING_ADDRESS);
