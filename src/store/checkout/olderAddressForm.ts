import type { AddressForm } from '@/domain/basket';
import type { Place } from '@/services/checkout/addressValidation';

import type { AppThunk } from '..';
import { handleSetShippingAddress } from '../cart';
import { type Notification, saveNewAddress, updateAddress } from '../profile/addresses';
import { emptyAddress, updateShippingField } from './addressForm';

// Names under which the first version of the checkout knew the address form. No screen uses them; each is
// one of today's operations.

export const updateField = ({ name, value }: { name: keyof AddressForm; value: string }) =>
  updateShippingField({ [name]: value });

/** Messages follow from the values: see `addressErrors`. */
export const updateFieldAndValidate = updateField;

export const resetAddressForm = () => updateShippingField(emptyAddress());

export const handleSuggestedAddress = (form: AddressForm, suggestion: Place) =>
  updateShippingField({ ...form, ...suggestion });

export const saveAddressForm =
  (address: AddressForm, notification: Notification): AppThunk<Promise<unknown>> =>
  (dispatch) => {
    if (address.address_id) return dispatch(updateAddress(address.address_id, address));
    return dispatch(saveNewAddress(address, notification));
  };

export const setNewShippingAddress = (address: AddressForm) => handleSetShippingAddress(address);
