import type { AddressFormRecord } from '@/domain/basket';
import { setBillingAddress, toAddressForm } from '@/services/cart/delivery';
import { logged, succeeds } from '@/services/logged';

import type { AppThunk, RootState } from '..';
import { change, take } from '../cart/changes';
import { selectShippingAddress, setBillingSwitch } from './addressForm';

const PLACE = ['addressOne', 'addressTwo', 'city', 'country', 'state', 'zipcode'] as const;
const normalize = (text = '') => text.trim().toLowerCase();

const compareBillingAndShippingAddresses = (
  one: AddressFormRecord,
  other: Partial<AddressFormRecord> | undefined,
): boolean => other !== undefined && PLACE.every((field) => normalize(one[field]) === normalize(other[field]));

/** Sets the billing address of the basket. Never rejects. Resolves with false on failure. */
const putBillingAddress =
  (address: AddressFormRecord): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    const put = async () => {
      await take(store, () => setBillingAddress(address, getState().cartNew.basket.basket_id));
    };
    return succeeds(logged('AddressFormSlice', 'Error while saving Billing Address', () => change(store, put)));
  };

/** Saves the billing address that the customer has chosen. Never rejects. On failure, resolves with false. */
export const saveBillingAddress =
  (address: AddressFormRecord): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (!(await dispatch(putBillingAddress(address)))) return false;
    dispatch(setBillingSwitch(compareBillingAndShippingAddresses(address, selectShippingAddress(getState()))));
    return true;
  };

/** Returns the saved address that matches the billing address, or the first saved address. */
export const selectSavedBillingAddress = ({ cartNew, userProfile }: RootState) => {
  const billing = cartNew.basket.billing_address && toAddressForm(cartNew.basket.billing_address);
  return (
    userProfile.addresses.find((saved) => compareBillingAndShippingAddresses(saved, billing || undefined)) ??
    userProfile.addresses[0]
  );
};

/** Uses the delivery address as billing address, unless the customer has chosen a different billing address. */
export const billToDeliveryAddress =
  (address: AddressFormRecord): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { addressFormNew, cartNew } = getState();
    if (!addressFormNew.isBillingSwitchEnabled) {
      if (cartNew.basket.billing_address) return;
      // If the basket has no billing address, the switch was turned off for an earlier order. Turn it on again.
      dispatch(setBillingSwitch(true));
    }
    await dispatch(putBillingAddress(address));
  };

/**
 * True if the basket has no billing address, or if the billing address differs from the delivery address although the
 * customer wants both to be the same.
 */
export function selectIsBillingAddressOutdated({ addressFormNew, cart, cartNew }: RootState): boolean {
  const { billing_address: billing } = cartNew.basket;
  if (!billing) return true;
  const isWithParcel = compareBillingAndShippingAddresses(toAddressForm(billing), cart.shippingAddress);
  return addressFormNew.isBillingSwitchEnabled && !isWithParcel;
}

/**
 * Sets the switch "same as shipping address" when checkout opens, by comparing the basket's addresses. If the customer
 * has turned the switch off, it stays off as long as the basket has a different billing address.
 */
export const initBillingSwitch = (): AppThunk => (dispatch, getState) => {
  const { addressFormNew, cartNew } = getState();
  const { billing_address: billing, shipments } = cartNew.basket;
  const isBilledTo = (address: Partial<AddressFormRecord> | undefined) =>
    compareBillingAndShippingAddresses(toAddressForm(billing), address);
  if (!billing || isBilledTo(selectShippingAddress(getState()))) dispatch(setBillingSwitch(true));
  else if (!addressFormNew.isBillingSwitchSettled) {
    // For pickup, the basket contains the store's address instead of the customer's, so the switch is turned off: a wrong
    // guess would replace a billing address that the customer has chosen.
    dispatch(setBillingSwitch(isBilledTo(toAddressForm(shipments?.[0]?.shipping_address))));
  }
};
