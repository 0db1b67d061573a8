import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { PersonalInfo, SavedAddress, SavedPaymentInstrument } from '@/domain/customer';
import type { PaymentData } from '@/domain/order';
import { emptyAddress } from '@/utilities/emptyAddress';

import { customerLeft } from '../customerLeft';
import { takeAnswers, type WithRequests } from '../requests';
import { fetchUserAddress } from './addresses';
import { fetchCreditCards } from './paymentInstruments';
import { fetchProfile, updateLanguage } from './personalInfo';

/** A card that was typed on the older pages, as far as anybody may know it. */
export interface CardForm {
  userName: string;
  vendor?: string;
  lastDigits: string;
  month: string;
  year: string;
  /** The encrypted card. */
  data: PaymentData;
}

type ProfileAddressForm = Omit<SavedAddress, 'preferred'>;

interface UserProfileState extends WithRequests {
  /** The signed-in customer's id in the shop; absent for a guest. */
  customerID?: string;
  /** The customer's id at the identity provider. Reviews and visual search know people by it. */
  UID?: string;
  /** Absent until it has been read. */
  personalInfo?: PersonalInfo;
  /** Those of the build's country first. */
  addresses: SavedAddress[];
  /** The address being typed in the account. With an `address_id` it changes a saved one. */
  addressForm: ProfileAddressForm;
  /** As the shop lists them. The last one is no card: it tells what the payment component may offer. */
  paymentInstruments: SavedPaymentInstrument[];
  /** Absent unless a card was typed and waits for its billing address. */
  creditCardForm?: CardForm;
  /** Nobody has to be asked for consents any more. Only a first sign-in through Facebook leaves them open. */
  optInComplete: boolean;
  /** The tick in checkout. */
  smsSubscriptionConsent: boolean;
}

const emptyAddressForm: ProfileAddressForm = { ...emptyAddress(), address_id: '' };

const initialState: UserProfileState = {
  requests: {},
  addresses: [],
  addressForm: emptyAddressForm,
  paymentInstruments: [],
  optInComplete: false,
  smsSubscriptionConsent: false,
};

const UserProfileSlice = createSlice({
  name: 'UserProfile',
  initialState,
  reducers: {
    setCustomerId(state, { payload }: PayloadAction<string | undefined>) {
      state.customerID = payload;
    },
    setUID(state, { payload }: PayloadAction<string | undefined>) {
      state.UID = payload;
    },
    setPersonalInfo(state, { payload }: PayloadAction<PersonalInfo>) {
      state.personalInfo = payload;
    },
    setAddressForm(state, { payload }: PayloadAction<ProfileAddressForm>) {
      state.addressForm = payload;
    },
    resetAddressForm(state) {
      state.addressForm = emptyAddressForm;
    },
    setCreditCardForm(state, { payload }: PayloadAction<CardForm>) {
      state.creditCardForm = payload;
    },
    resetCreditCardForm(state) {
      delete state.creditCardForm;
    },
    setOptInComplete(state, { payload }: PayloadAction<boolean>) {
      state.optInComplete = payload;
    },
    setSmsSubscriptionConsent(state, { payload }: PayloadAction<boolean>) {
      state.smsSubscriptionConsent = payload;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
    takeAnswers(builder, fetchProfile, {
      answered: (state, { payload: { UID, personalInfo } }) => {
        // Some answers lack the numbers: keep those that are known.
        const SmsSubscriptionNumbers =
          personalInfo.SmsSubscriptionNumbers ?? state.personalInfo?.SmsSubscriptionNumbers;
        state.UID = UID;
        state.personalInfo = { ...personalInfo, SmsSubscriptionNumbers };
      },
    });
    takeAnswers(builder, updateLanguage, {
      answered: (state, { meta }) => {
        if (!state.personalInfo) return;
        state.personalInfo.locale = meta.arg;
        // Drops the answer of a profile request under way: it would bring the former language back.
        delete state.requests[fetchProfile.typePrefix];
      },
    });
    takeAnswers(builder, fetchUserAddress, {
      answered: (state, { payload }) => {
        state.addresses = payload;
      },
    });
    takeAnswers(builder, fetchCreditCards, {
      answered: (state, { payload }) => {
        state.paymentInstruments = payload;
      },
    });
  },
});

export const {
  setCustomerId,
  setUID,
  setPersonalInfo,
  setAddressForm,
  resetAddressForm,
  setCreditCardForm,
  resetCreditCardForm,
  setOptInComplete,
  setSmsSubscriptionConsent,
} = UserProfileSlice.actions;
export const userProfileReducer = UserProfileSlice.reducer;
