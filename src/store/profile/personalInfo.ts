import { createAsyncThunk } from '@reduxjs/toolkit';

import { setUserAnalytics } from '@/analytics/customEvents';
import { analyticsSetCustomDimensions } from '@/analytics/dimensions';
import type { PersonalInfo } from '@/domain/customer';
import { getLocale } from '@/localisation/locale';
import { describeFailure, type FailureDescription } from '@/runtime/failures';
import { AuthorizationService, type IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { logged } from '@/services/logged';
import { sessionHooks } from '@/services/sessionHooks';

import type { RootState, ThunkTypes } from '..';
import { fetchProfile as fetchOlderProfile } from '../older/profile';
import { withErrorToast } from '../requests';
import { ToastReset } from '../toasts';
import { sameCustomer } from './currentCustomer';

/** The parts of the identity provider's customer record that are kept in the store. */
interface KnownCustomer {
  UID: string;
  personalInfo: PersonalInfo;
}

export function toKnownCustomer({ UID, profile, loyalty, data }: IdentityUserInfo): KnownCustomer {
  return {
    UID,
    personalInfo: {
      firstName: profile.firstName,
      lastName: profile.lastName,
      email: profile.email,
      phone: profile.phone,
      postalCode: profile.mailingPostalCode,
      birthDay: profile.birthDay,
      birthMonth: profile.birthMonth,
      birthYear: profile.birthYear,
      gender: profile.gender,
      locale: profile.locale || getLocale(),
      smsSubscription: profile.smsSubscription,
      SmsSubscriptionNumbers: data?.SmsSubscriptionNumbers,
      loyaltyMemberNumber: loyalty?.MembershipNumber,
    },
  };
}

/** Adds the customer's ids to all analytics events until the sign-out. */
export function setAnalyticsCustomer({ loyalty }: IdentityUserInfo): void {
  setUserAnalytics(loyalty?.Id ?? null);
  const userId = loyalty?.ProgramId;
  analyticsSetCustomDimensions({ signedIn: 'true', signedInHit: 'true', ...(userId && { userId }) });
}

/** Reloads the customer's record, which other apps and the web shop can change as well. */
export const fetchProfile = createAsyncThunk<
  KnownCustomer,
  void,
  ThunkTypes & { serializedErrorType: FailureDescription }
>(
  'UserProfile/fetchProfile',
  (_, { dispatch, getState }) =>
    logged('UserProfile.fetchProfile', 'Error fetching profile on the server', async () => {
      const { customerID } = getState().userProfile;
      if (!customerID) throw new Error('No customer ID found while fetching user profile');
      const identity = await AuthorizationService.getUserInfo();
      if (getState().userProfile.customerID !== customerID) throw new Error('The customer has signed out meanwhile.');
      if (identity.error?.logout_required) {
        sessionHooks().signOut();
        throw new Error('The identity provider requires a new sign-in.');
      }
      setAnalyticsCustomer(identity);
      void dispatch(fetchOlderProfile({}, identity));
      return toKnownCustomer(identity);
    }),
  { serializeError: describeFailure },
);

/** Changes the language of letters and e-mails. The app itself uses the device's language. */
export const updateLanguage = createAsyncThunk<void, PersonalInfo['locale'], ThunkTypes>(
  'UserProfile/updateLanguage',
  async (locale, { dispatch, getState }) => {
    dispatch(ToastReset());
    await withErrorToast(
      dispatch,
      'UserProfile',
      'updateLanguage',
      () =>
        logged('Profile Service', 'Error related to update locale preference', () =>
          AuthorizationService.updateLocaleInfo(locale),
        ),
      sameCustomer(getState),
    );
  },
);

/** Content of the member's barcode, available without network. "" for customers outside the loyalty programme. */
export const selectMemberBarcode = ({ userProfile }: Pick<RootState, 'userProfile'>): string =>
  userProfile.personalInfo?.loyaltyMemberNumber ?? '';

/** Whether all fields of the short profile are filled in. Returns true until the profile has loaded. */
export function isQuickProfileComplete({ userProfile }: Pick<RootState, 'userProfile'>): boolean {
  if (!userProfile.personalInfo) return true;
  const { birthDay, birthMonth, birthYear, email, firstName, lastName, postalCode } = userProfile.personalInfo;
  const texts = [email, firstName, lastName, postalCode];
  return !!birthDay && typeof birthMonth === 'number' && !!birthYear && texts.every((text) => text?.trim());
}
