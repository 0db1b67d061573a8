import type { AddressFormRecord } from '@/domain/basket';
import { mergedTranslator } from '@/localisation';
import type { Place } from '@/services/checkout/addressValidation';
import { addressFault, type AddressField, countryOf } from '@/utilities/addressFaults';
import { formatAddressLine } from '@/utilities/fieldRules';

import type { AppThunk } from '..';
import { handleSetShippingAddress } from '../checkout/shipping';
import * as addressBook from '../profile/addresses';
import { sameCustomer } from '../profile/currentCustomer';
import { addToastI18n } from '../toasts';
import {
  ADDRESS_STATE_FIELDS,
  addressSaved,
  resetAddressForm,
  setSuggestedAddress,
  updateError,
  updateField,
} from './addressForm';
import { stopFetchingCart } from './cartActions';
import { receiveAddressScreenValidation } from './checkoutAddressActions';
import { fetchProfile } from './profile';

export * from './addressForm';

/** The error message below a field, or "" if the value is valid. */
function messageOf(form: AddressFormRecord, name: AddressField): string {
  const country = countryOf(form);
  const fault = addressFault(name, form[name], country);
  if (!fault || (name === 'addressTwo' && fault === 'requiredText')) return '';
  const isPostalCode = name === 'zipcode' && (fault === 'requiredText' || country === 'CA');
  return mergedTranslator.lookup(`forms.${isPostalCode ? 'postalCode' : name}.${fault}`);
}

interface FieldChange {
  name: AddressField;
  value: string;
  /** True when the field loses focus. An incomplete postal code is an error only then, not during typing. */
  isBlur?: boolean;
}

export const updateFieldAndValidate =
  ({ name, value, isBlur = false }: FieldChange): AppThunk =>
  (dispatch, getState) => {
    const form = { ...getState().addressForm.addressForm, [name]: value };
    const wholeLength = countryOf(form) === 'CA' ? 6 : 5;
    const isBeingTyped = name === 'zipcode' && !isBlur && value.length > 0 && value.length !== wholeLength;
    dispatch(updateField({ name, value, error: isBeingTyped ? '' : messageOf(form, name) }));
  };

/** The form that is being saved. Prevents a second press from saving it again. */
let sent: AddressFormRecord | undefined;

/** Saves the form if all fields are valid. */
export const saveAddress = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const form = getState().addressForm.addressForm;
  const fields = Object.keys(ADDRESS_STATE_FIELDS) as AddressField[];
  const errors = fields.map((name) => ({ name, error: messageOf(form, name) })).filter(({ error }) => error);
  for (const error of errors) dispatch(updateError(error));
  if (errors.length > 0 || form === sent) return;
  sent = form;
  try {
    const clean = Object.fromEntries(fields.map((name) => [name, formatAddressLine(form[name])]));
    await dispatch(saveAddressForm({ ...form, ...clean }));
  } finally {
    sent = undefined;
  }
};

/** Adds the address to the address book, or updates the edited one. The form keeps its values if saving fails. */
export const saveAddressForm =
  (address: AddressFormRecord): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { addressForm, profile } = getState();
    const { isEditing, selectedAddressIndex } = addressForm;
    const isWanted = sameCustomer(getState);
    const isSaved = await dispatch(
      isEditing && address.address_id
        ? updateAddress(address.address_id, address, selectedAddressIndex)
        : saveNewAddress(address),
    );
    if (!isSaved || !isWanted()) return;
    dispatch(addressSaved(isEditing ? selectedAddressIndex : profile.addresses.length));
    dispatch(resetAddressForm());
  };

/**
 * Updates an entry of the address book. `index` is its position in the list. On failure, shows a toast and resolves
 * with false.
 */
export const updateAddress =
  (addressId: string, address: AddressFormRecord, index: number): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const isSaved = await dispatch(addressBook.updateAddress(addressId, address));
    if (!isWanted()) return false;
    if (!isSaved) {
      dispatch(addToastI18n('ProfileActions', 'handleUpdateAddress', { address: 'not saved' }));
      return false;
    }
    dispatch(receiveAddressScreenValidation());
    void dispatch(fetchProfile());
    dispatch(addressSaved(index));
    dispatch(stopFetchingCart());
    return true;
  };

/** On failure, shows a toast and resolves with false. */
export const saveNewAddress =
  (address: AddressFormRecord): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const id = await dispatch(addressBook.saveNewAddress(address));
    if (id) void dispatch(fetchProfile());
    return Boolean(id);
  };

export const handleSuggestedAddress = (
  form: AddressFormRecord,
  { addressOne, addressTwo, city, state, zipcode }: Omit<Place, 'country'>,
) => setSuggestedAddress({ ...form, addressOne, addressTwo, city, state, zipcode });

/** Sets the delivery address of the order. Rejects if the address can't be set. */
export const setNewShippingAddress =
  (address: AddressFormRecord): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(handleSetShippingAddress(address));
    dispatch(receiveAddressScreenValidation());
  };
