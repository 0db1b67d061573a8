import { createAsyncThunk } from '@reduxjs/toolkit';

import { setUserAnalytics } from '@/analytics/customEvents';
import { analyticsSetCustomDimensions } from '@/analytics/dimensions';
import type { PersonalInfo } from '@/domain/customer';
import { getLocale } from '@/localisation/locale';
import { AuthorizationService, type IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { logged } from '@/services/logged';
import { sessionHooks } from '@/services/sessionHooks';

import type { AppDispatch, RootState } from '..';
import { fetchProfile as fetchOlderProfile } from '../older/profile';
import { orToast } from '../requests';
import { ToastReset } from '../toasts';
import { sameCustomer } from './customerOf';

/** What the store keeps of the customer's record at the identity provider. */
export interface KnownCustomer {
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

/** From now on analytics events carry the customer's ids, until the session is wiped. */
export function introduceToAnalytics({ loyalty }: IdentityUserInfo): void {
  setUserAnalytics(loyalty?.Id ?? null);
  const userId = loyalty?.ProgramId;
  analyticsSetCustomDimensions({ signedIn: 'true', signedInHit: 'true', ...(userId && { userId }) });
}

/** Reads the customer's record again: other apps and the web shop change it too. */
export const fetchProfile = createAsyncThunk<KnownCustomer, void, { state: RootState; dispatch: AppDispatch }>(
  'UserProfile/fetchProfile',
  (_, { dispatch, getState }) =>
    logged('UserProfile.fetchProfile', 'Error fetching profile on the server', async () => {
      const { customerID } = getState().userProfile;
      if (!customerID) throw new Error('No customer ID found while fetching user profile');
      const identity = await AuthorizationService.getUserInfo();
      if (getState().userProfile.customerID !== customerID) throw new Error('The customer has left meanwhile.');
      if (identity.error?.logout_required) {
        sessionHooks().signOut();
        throw new Error('The identity provider asks for a new sign-in.');
      }
      introduceToAnalytics(identity);
      void dispatch(fetchOlderProfile({}, identity));
      return toKnownCustomer(identity);
    }),
);

/** Chooses the language of letters and e-mails. The app's own stays that of the device. */
export const updateLanguage = createAsyncThunk<
  void,
  PersonalInfo['locale'],
  { dispatch: AppDispatch; state: RootState }
>('UserProfile/updateLanguage', async (locale, { dispatch, getState }) => {
  dispatch(ToastReset());
  await orToast(
    dispatch,
    'UserProfile',
    'updateLanguage',
    () =>
      logged('Profile Service', 'Error related to update locale preference', () =>
        AuthorizationService.updateLocaleInfo(locale),
      ),
    sameCustomer(getState),
  );
});

/** What the member's barcode says, at a till without network too; "" for customers outside the programme. */
export const selectMemberBarcode = ({ userProfile }: Pick<RootState, 'userProfile'>): string =>
  userProfile.personalInfo?.loyaltyMemberNumber ?? '';

/** Whether nothing is missing that a short profile asks for. One that hasn't been read counts as complete. */
export function isQuickProfileComplete({ userProfile }: Pick<RootState, 'userProfile'>): boolean {
  if (!userProfile.personalInfo) return true;
  const { birthDay, birthMonth, birthYear, email, firstName, lastName, postalCode } = userProfile.personalInfo;
  const texts = [email, firstName, lastName, postalCode];
  return !!birthDay && typeof birthMonth === 'number' && !!birthYear && texts.every((text) => text?.trim());
}
