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

/** Puts the address on the order. Never rejects; false when the shop hasn't taken it. */
const putBillingAddress =
  (address: AddressFormRecord): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    const put = async () => {
      await take(store, () => setBillingAddress(address, getState().cartNew.basket.basket_id));
    };
    return succeeds(logged('AddressFormSlice', 'Error while saving Billing Address', () => change(store, put)));
  };

/** The customer has chosen where the bill goes. Never rejects; after a refusal, false, nothing has changed. */
export const saveBillingAddress =
  (address: AddressFormRecord): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (!(await dispatch(putBillingAddress(address)))) return false;
    dispatch(setBillingSwitch(compareBillingAndShippingAddresses(address, selectShippingAddress(getState()))));
    return true;
  };

/** The entry of the address book to which the bill goes, else the first one. */
export const selectSavedBillingAddress = ({ cartNew, userProfile }: RootState) => {
  const billing = cartNew.basket.billing_address && toAddressForm(cartNew.basket.billing_address);
  return (
    userProfile.addresses.find((saved) => compareBillingAndShippingAddresses(saved, billing || undefined)) ??
    userProfile.addresses[0]
  );
};

/** The parcel goes to this address, and the bill with it unless the customer has chosen another place for it. */
export const billWithParcel =
  (address: AddressFormRecord): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { addressFormNew, cartNew } = getState();
    if (!addressFormNew.isBillingSwitchEnabled) {
      if (cartNew.basket.billing_address) return;
      // A switched-off switch without a billing address is left from an earlier order.
      dispatch(setBillingSwitch(true));
    }
    await dispatch(putBillingAddress(address));
  };

/** Whether the order has no billing address yet, or another than the delivery address against the customer's choice. */
export function selectIsBillMisdirected({ addressFormNew, cart, cartNew }: RootState): boolean {
  const { billing_address: billing } = cartNew.basket;
  if (!billing) return true;
  const isWithParcel = compareBillingAndShippingAddresses(toAddressForm(billing), cart.shippingAddress);
  return addressFormNew.isBillingSwitchEnabled && !isWithParcel;
}

/**
 * When checkout opens: switches back on if the bill goes to the delivery address anyway. After a start or sign-in the
 * basket also tells whether the customer has chosen another billing address before, which must not be overwritten.
 */
export const settleBillingSwitch = (): AppThunk => (dispatch, getState) => {
  const { addressFormNew, cartNew } = getState();
  const { billing_address: billing, shipments } = cartNew.basket;
  const isBilledTo = (address: Partial<AddressFormRecord> | undefined) =>
    compareBillingAndShippingAddresses(toAddressForm(billing), address);
  if (!billing || isBilledTo(selectShippingAddress(getState()))) dispatch(setBillingSwitch(true));
  else if (!addressFormNew.isBillingSwitchSettled) {
    dispatch(setBillingSwitch(isBilledTo(toAddressForm(shipments?.[0]?.shipping_address))));
  }
};
