import type { AddressFormRecord } from '@/domain/basket';
import { mergedTranslator } from '@/localisation';
import type { Place } from '@/services/checkout/addressValidation';
import { addressFault, type AddressField, countryOf } from '@/utilities/addressFaults';
import { formatAddressLine } from '@/utilities/fieldRules';

import type { AppThunk } from '..';
import { handleSetShippingAddress } from '../checkout/shipping';
import * as addressBook from '../profile/addresses';
import { sameCustomer } from '../profile/customerOf';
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

/** What stands below a field; "" when it is fine. */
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
  /** The field is left: a postal code is whole now. */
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

/** The form that is on its way to the shop: a second press must not save it twice. */
let sent: AddressFormRecord | undefined;

/** Saves the form when nothing is missing or wrong. */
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

/** Adds the address to the address book or changes the one that is edited. What wasn't saved stays in the form. */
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

/** `index`: its place in the address book. False, and a toast, when the shop hasn't taken the change. */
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

/** False, and a toast, when the shop hasn't taken it. */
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

/** The order goes to this address. It rejects when the shop refuses it. */
export const setNewShippingAddress =
  (address: AddressFormRecord): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(handleSetShippingAddress(address));
    dispatch(receiveAddressScreenValidation());
  };
