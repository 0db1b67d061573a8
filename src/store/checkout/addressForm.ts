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
import { takeAnswers, type WithRequests } from '../requests';
import { isCompleteAddress } from './addressFormRules';

/** What the validation service has against an address, and which one that is. */
export interface AddressVerdict extends AddressFindings {
  status: string;
  address: AddressFormRecord;
}

interface AddressFormState extends WithRequests {
  /** What a customer without a saved address types. */
  shippingAddressForm: AddressFormRecord;
  /** Of the address book. Null as long as the customer has chosen none. */
  selectedShippingAddressId: string | null;
  /** The bill goes where the parcel goes. */
  isBillingSwitchEnabled: boolean;
  /** False after a start or sign-in, until the switch has been set from the basket or by the customer. */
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

/** Resolves with the status that the service gives the address, if any. */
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
    selectShippingAddressId(state, { payload }: PayloadAction<string>) {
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
    takeAnswers(builder, validateAddress, {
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

/** The saved address to which the order goes: the chosen one, else the preferred one, else the first. */
export function selectShippingAddress(state: RootState) {
  const addresses = selectDeliverableAddresses(state);
  const { selectedShippingAddressId } = state.addressFormNew;
  return (
    addresses.find(({ address_id }) => address_id === selectedShippingAddressId) ??
    addresses.find(({ preferred }) => preferred) ??
    addresses[0]
  );
}

/** Whether the address step has an address to go on with. */
export const selectHasShippingAddress = (state: RootState): boolean =>
  Boolean(selectShippingAddress(state)) || isCompleteAddress(state.addressFormNew.shippingAddressForm);

/** The order goes to this saved address, and later ones too until the customer chooses another. */
export const chooseShippingAddress =
  (address: SavedAddress): AppThunk =>
  (dispatch) => {
    dispatch(selectShippingAddressId(address.address_id));
    if (!address.preferred) void dispatch(updatePreferredAddress(address));
  };
