import type { AddressFormRecord } from '@/domain/basket';
import type { Place } from '@/services/checkout/addressValidation';

import type { AppThunk } from '..';
import { type Notification, saveNewAddress, updateAddress } from '../profile/addresses';
import * as addressForm from './addressForm';
import { handleSetShippingAddress } from './shipping';

// Names under which the first version of the checkout knew the address form. No screen uses them; each is
// one of today's operations.

export const updateField = ({ name, value }: { name: keyof AddressFormRecord; value: string }) =>
  addressForm.updateField({ [name]: value });

/** Messages follow from the values: see `addressErrors`. */
export const updateFieldAndValidate = updateField;

export const resetAddressForm = () => addressForm.updateField(addressForm.emptyAddress());

export const handleSuggestedAddress = (form: AddressFormRecord, suggestion: Place) =>
  addressForm.updateField({ ...form, ...suggestion });

export const saveAddressForm =
  (address: AddressFormRecord, notification: Notification): AppThunk<Promise<unknown>> =>
  (dispatch) => {
    if (address.address_id) return dispatch(updateAddress(address.address_id, address));
    return dispatch(saveNewAddress(address, notification));
  };

export const setNewShippingAddress = (address: AddressFormRecord) => handleSetShippingAddress(address);
