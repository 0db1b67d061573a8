import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { PersonalInfo, SavedAddress, SavedPaymentInstrument } from '@/domain/customer';
import type { PaymentData } from '@/domain/order';
import { emptyAddress } from '@/utilities/emptyAddress';

import { customerLeft } from '../customerLeft';
import { handleResponses, type WithRequests } from '../requests';
import { fetchUserAddress } from './addresses';
import { fetchCreditCards } from './paymentInstruments';
import { fetchProfile, updateLanguage } from './personalInfo';

/** A new card that the customer has typed. The full card number is only in the encrypted data. */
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
  /** The signed-in customer's id at the shop; missing for guests. */
  customerID?: string;
  /** The customer's id at the identity provider. Reviews and visual search use it as well. */
  UID?: string;
  /** Missing until the profile has loaded. */
  personalInfo?: PersonalInfo;
  /** Saved addresses, with those of the build's country first. */
  addresses: SavedAddress[];
  /** The address form of the account. If `address_id` is set, saving changes that address instead of adding one. */
  addressForm: ProfileAddressForm;
  /** Saved cards as the shop lists them. The last entry isn't a card: it lists the available payment methods. */
  paymentInstruments: SavedPaymentInstrument[];
  /** A typed card that still needs its billing address. */
  creditCardForm?: CardForm;
  /** If false, the profile asks customers who sign in with Facebook whether they want SMS and e-mails. */
  optInComplete: boolean;
  /** State of the SMS checkbox in checkout. */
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
    handleResponses(builder, fetchProfile, {
      answered: (state, { payload: { UID, personalInfo } }) => {
        // Some responses lack the subscribed phone numbers, so keep the known numbers.
        const SmsSubscriptionNumbers =
          personalInfo.SmsSubscriptionNumbers ?? state.personalInfo?.SmsSubscriptionNumbers;
        state.UID = UID;
        state.personalInfo = { ...personalInfo, SmsSubscriptionNumbers };
      },
    });
    handleResponses(builder, updateLanguage, {
      answered: (state, { meta }) => {
        if (!state.personalInfo) return;
        state.personalInfo.locale = meta.arg;
        // Ignore the response of a pending profile request: it would restore the old language.
        delete state.requests[fetchProfile.typePrefix];
      },
    });
    handleResponses(builder, fetchUserAddress, {
      answered: (state, { payload }) => {
        state.addresses = payload;
      },
    });
    handleResponses(builder, fetchCreditCards, {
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
