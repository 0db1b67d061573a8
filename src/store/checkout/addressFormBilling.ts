import type { AddressForm } from '@/domain/basket';
import { LogService } from '@/runtime/LogService';
import { sendBillingAddress, toAddressForm } from '@/services/cart/delivery';

import type { AppThunk } from '..';
import { change, take } from '../cart/changes';
import { selectShippingAddress, setBillingSwitch } from './addressForm';

const PLACE = ['addressOne', 'addressTwo', 'city', 'country', 'state', 'zipcode'] as const;
const plain = (text: string) => text.trim().toLowerCase();

const isSamePlace = (one: AddressForm, other: AddressForm | undefined): boolean =>
  other !== undefined && PLACE.every((field) => plain(one[field]) === plain(other[field]));

/** Puts the address on the order. Rejects when the shop refuses it. */
const putBillingAddress =
  (address: AddressForm): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    return change(
      store,
      async () => void (await take(store, () => sendBillingAddress(address, getState().cartNew.basket.basket_id))),
    );
  };

/** The customer has chosen where the bill goes. Rejects when the shop refuses it: then nothing changes. */
export const saveBillingAddress =
  (address: AddressForm): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    await dispatch(putBillingAddress(address));
    dispatch(setBillingSwitch(isSamePlace(address, selectShippingAddress(getState()))));
  };

/** The parcel goes to this address, and the bill with it unless the customer wants something else. */
export const billWithParcel =
  (address: AddressForm): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!getState().addressFormNew.isBillingSwitchEnabled) return;
    try {
      await dispatch(putBillingAddress(address));
    } catch (error) {
      LogService.error('AddressFormSlice', 'Error while saving Billing Address', error);
    }
  };

/** On the way into checkout: the switch goes back on when the bill goes nowhere else. */
export const settleBillingSwitch = (): AppThunk => (dispatch, getState) => {
  const billing = getState().cartNew.basket.billing_address;
  if (!billing || isSamePlace(toAddressForm(billing), selectShippingAddress(getState()))) {
    dispatch(setBillingSwitch(true));
  }
};
