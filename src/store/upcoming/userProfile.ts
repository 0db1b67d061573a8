import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { analyticsOptionsEventRaised, INFORMATION_EVENT } from '@/analytics/customEvents';
import { StorageKeys } from '@/config/storageKeys';
import type { PersonalInfo } from '@/domain/customer';
import { getItem } from '@/platform/keyValueStore';
import type { IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { ProvidersGA4 } from '@/services/authentication/socialSignIn';

import type { AppDispatch } from '..';

interface UserProfileState {
  /** The signed-in customer's id in the shop; absent for a guest. */
  customerID?: string;
  UID?: string;
  personalInfo?: PersonalInfo;
  optInComplete: boolean;
}

const initialState: UserProfileState = { optInComplete: false };

const userProfileSlice = createSlice({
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
    setOptInComplete(state, { payload }: PayloadAction<boolean>) {
      state.optInComplete = payload;
    },
    resetUserProfile: () => initialState,
  },
});

export const { setCustomerId, setUID, setPersonalInfo, setOptInComplete, resetUserProfile } = userProfileSlice.actions;
export const userProfileReducer = userProfileSlice.reducer;

function toPersonalInfo({ profile }: IdentityUserInfo): PersonalInfo {
  return {
    email: profile.email,
    firstName: profile.firstName,
    lastName: profile.lastName,
    postalCode: profile.mailingPostalCode,
    birthYear: profile.birthYear,
    birthMonth: profile.birthMonth,
    birthDay: profile.birthDay,
    phone: profile.phone,
    smsSubscription: profile.smsSubscription,
  };
}

/** Puts the customer of an earlier run back into the store. */
export const loadUserFromStorage = () => async (dispatch: AppDispatch) => {
  const customerId = (await getItem(StorageKeys.OCAPICustomerId)) ?? undefined;
  const UID = (await getItem(StorageKeys.UID)) ?? undefined;
  dispatch(setCustomerId(customerId));
  dispatch(setUID(UID));
  const stored = await getItem(StorageKeys.Profile);
  if (stored) {
    try {
      dispatch(setPersonalInfo(toPersonalInfo(JSON.parse(stored) as IdentityUserInfo)));
    } catch {
      // Ignore an unreadable record: the next sign-in overwrites it.
    }
  }
  return { customerId, UID };
};

/** After a sign-in: the customer's record goes into the store. Bag and loyalty join in here. */
export async function loginProfileSetup(dispatch: AppDispatch, identity: IdentityUserInfo): Promise<void> {
  dispatch(setPersonalInfo(toPersonalInfo(identity)));
  // Reports expect this method for social sign-ins too.
  analyticsOptionsEventRaised(INFORMATION_EVENT.LOGIN.LOGIN, {
    user_id: identity.loyalty?.ProgramId ?? '',
    method: ProvidersGA4.email,
  });
}

// The saved-address form of the account.
export const setIsEditingAddressForm = (_isEditing: boolean) => () => {};
export const resetAddressForm = () => () => {};
export const resetValidationAttempts = () => () => {};
