import { createAction } from '@reduxjs/toolkit';

import { getCountry } from '@/config/country';
import type { AddressFormRecord } from '@/domain/basket';
import type { AddressField } from '@/utilities/addressFaults';

import { createOlderReducer } from './cases';

export interface AddressFormState {
  addressForm: AddressFormRecord;
  /** Error message below each field, or "". */
  error: Record<AddressField, string>;
  /** Index in the address book. */
  selectedAddressIndex: number;
  /** The selected index before the customer started to edit an address. */
  previousIndex?: number;
  isFormToggled: boolean;
  /** True if the form edits a saved address. */
  isEditing: boolean;
  suggestedAddress: Partial<AddressFormRecord>;
  validationAttempts: number;
}

export const ADDRESS_STATE_FIELDS: Record<AddressField, string> = {
  firstName: '',
  lastName: '',
  addressOne: '',
  addressTwo: '',
  country: '',
  city: '',
  state: '',
  zipcode: '',
  phone: '',
};

const initialState: AddressFormState = {
  addressForm: { ...ADDRESS_STATE_FIELDS, country: getCountry() },
  error: ADDRESS_STATE_FIELDS,
  selectedAddressIndex: 0,
  isFormToggled: false,
  isEditing: false,
  suggestedAddress: {},
  validationAttempts: 0,
};

interface FieldError {
  name: AddressField;
  error?: string;
}

interface AddressChoice {
  /** Default: the address at `index`. */
  addressToEdit?: AddressFormRecord;
  addresses: AddressFormRecord[];
  index: number;
}

// `ACTIONS.UPDATE_ADDRESS_FIELD` has another value, which belongs to another form. Don't use this constant here.
export const updateField = createAction<FieldError & { value: string }>('UPDATE_ADDRESS_FIELD');
export const updateError = createAction<FieldError>('UPDATE_ADDRESS_ERROR');
export const toggleForm = createAction('TOGGLE_ADDRESS_FORM');
export const editAddress = createAction<AddressChoice>('EDIT_ADDRESS');
export const cancelNewAddress = createAction('CANCEL_NEW_ADDRESS');
export const selectAddress = createAction<number>('SELECT_ADDRESS');
export const addressSaved = createAction<number>('ADDRESS_SAVED');
export const setSuggestedAddress = createAction<AddressFormRecord>('SET_SUGGESTED_ADDRESS');
export const increaseValidationAttempts = createAction('INCREASE_VALIDATION_ATTEMPTS');
export const resetAddressForm = createAction('RESET_ADDRESS_FORM');
export const editSuggestedAddress = createAction<AddressFormRecord>('EDIT_SUGGESTED_ADDRESS');

const closed = { isFormToggled: false, isEditing: false };

export const addressFormReducer = createOlderReducer(initialState, {
  [updateField.type]: (state, { payload: { name, value, error = '' } }: ReturnType<typeof updateField>) => ({
    ...state,
    addressForm: { ...state.addressForm, [name]: value },
    error: { ...state.error, [name]: error },
  }),
  [updateError.type]: (state, { payload: { name, error = '' } }: ReturnType<typeof updateError>) => ({
    ...state,
    error: { ...state.error, [name]: error },
  }),
  [toggleForm.type]: (state) => ({ ...state, isFormToggled: !state.isFormToggled }),
  [editAddress.type]: (state, { payload: { addressToEdit, addresses, index } }: ReturnType<typeof editAddress>) => ({
    ...state,
    addressForm: addressToEdit ?? addresses[index] ?? state.addressForm,
    previousIndex: state.selectedAddressIndex,
    selectedAddressIndex: index,
    isFormToggled: true,
    isEditing: true,
  }),
  [cancelNewAddress.type]: (state) => ({
    ...state,
    ...closed,
    addressForm: ADDRESS_STATE_FIELDS,
    selectedAddressIndex: (state.isEditing ? state.previousIndex : undefined) ?? state.selectedAddressIndex,
  }),
  [selectAddress.type]: (state, { payload }) => ({ ...state, selectedAddressIndex: payload }),
  [addressSaved.type]: (state, { payload }) => ({ ...state, ...closed, selectedAddressIndex: payload }),
  [setSuggestedAddress.type]: (state, { payload }) => ({ ...state, suggestedAddress: payload }),
  [increaseValidationAttempts.type]: (state) => ({ ...state, validationAttempts: state.validationAttempts + 1 }),
  [resetAddressForm.type]: () => initialState,
  [editSuggestedAddress.type]: (state, { payload }) => ({ ...state, addressForm: payload }),
});
