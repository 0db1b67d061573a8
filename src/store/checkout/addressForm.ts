import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { AddressFormRecord } from '@/domain/basket';
import type { SavedAddress } from '@/domain/customer';
import { type AddressFindings, informaticAddressValidation } from '@/services/checkout/addressValidation';
import { ValidationStatus } from '@/services/content/blocks';
import { logged } from '@/services/logged';
import { emptyAddress } from '@/utilities/emptyAddress';

import type { AppThunk, RootState } from '..';
import { customerLeft } from '../customerLeft';
import { selectDeliverableAddresses, updatePreferredAddress } from '../profile/addresses';
import { handleResponses, type WithRequests } from '../requests';
import { isCompleteAddress } from './addressFormRules';

/** An address that the validation service doubts, with the service's status and suggestions. */
export interface AddressVerdict extends AddressFindings {
  status: string;
  address: AddressFormRecord;
}

interface AddressFormState extends WithRequests {
  /** Address entered by a customer who has no saved address in the build's country. */
  shippingAddressForm: AddressFormRecord;
  /** Id of a saved address. Null until the customer chooses one for the next order. */
  selectedShippingAddressId: string | null;
  /** True if the billing address is the delivery address. */
  isBillingSwitchEnabled: boolean;
  /** False after a launch or sign-in, until the switch has been set from the basket or by the customer. */
  isBillingSwitchSettled: boolean;
  informaticAddressValidation: AddressVerdict | null;
}

const initialState: AddressFormState = {
  requests: {},
  shippingAddressForm: emptyAddress(),
  selectedShippingAddressId: null,
  isBillingSwitchEnabled: true,
  isBillingSwitchSettled: false,
  informaticAddressValidation: null,
};

export const validateAddress = createAsyncThunk('addressForm/validateAddress', (address: AddressFormRecord) =>
  logged('addressForm/validateAddress', 'An error occurred trying to validate address', () =>
    informaticAddressValidation(address),
  ),
);

const AddressFormSlice = createSlice({
  name: 'addressForm',
  initialState,
  reducers: {
    updateField(state, { payload }: PayloadAction<Partial<AddressFormRecord>>) {
      Object.assign(state.shippingAddressForm, payload);
    },
    selectShippingAddressId(state, { payload }: PayloadAction<string | null>) {
      state.selectedShippingAddressId = payload;
    },
    setBillingSwitch(state, { payload }: PayloadAction<boolean>) {
      state.isBillingSwitchEnabled = payload;
      state.isBillingSwitchSettled = true;
    },
    clearOnlyInfomaticState(state) {
      state.informaticAddressValidation = null;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
    handleResponses(builder, validateAddress, {
      started: (state) => {
        state.informaticAddressValidation = null;
      },
      answered: (state, { payload: { status, suggestions }, meta }) => {
        if (status && status !== ValidationStatus.FullMatch)
          state.informaticAddressValidation = { status, suggestions, address: meta.arg };
      },
    });
  },
});

export const { updateField, selectShippingAddressId, setBillingSwitch, clearOnlyInfomaticState } =
  AddressFormSlice.actions;
export const addressFormReducer = AddressFormSlice.reducer;

/** Returns the saved address for the delivery: the chosen address, else the preferred address, else the first. */
export function selectShippingAddress(state: RootState) {
  const addresses = selectDeliverableAddresses(state);
  const { selectedShippingAddressId } = state.addressFormNew;
  return (
    addresses.find(({ address_id }) => address_id === selectedShippingAddressId) ??
    addresses.find(({ preferred }) => preferred) ??
    addresses[0]
  );
}

/** True if there is a saved address for the delivery or a complete form, so that checkout can continue. */
export const selectHasShippingAddress = (state: RootState): boolean =>
  Boolean(selectShippingAddress(state)) || isCompleteAddress(state.addressFormNew.shippingAddressForm);

/** Selects a saved address for this order, and makes it the preferred address for later orders. */
export const chooseShippingAddress =
  (address: SavedAddress): AppThunk =>
  (dispatch) => {
    dispatch(selectShippingAddressId(address.address_id));
    if (!address.preferred) void dispatch(updatePreferredAddress(address));
  };
