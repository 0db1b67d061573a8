import { analyticsOptionsEventRaised, INFORMATION_EVENT } from '@/analytics/customEvents';
import { isTovrin } from '@/config/brand';
import { StorageKeys } from '@/config/storageKeys';
import { getItem, multiGet } from '@/platform/keyValueStore';
import { ERROR_CODES } from '@/runtime/errorCodes';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import type { IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { ProvidersGA4 } from '@/services/authentication/socialSignIn';
import { logged, succeeds } from '@/services/logged';
import { registerLoyaltyAppDownload } from '@/services/loyalty/loyalty';

import type { AppDispatch, AppThunk } from '..';
import { introduceToMarketing } from '../authentication/customerUpdate';
import { fetchProfile as fetchOlderProfile } from '../older/profile';
import { setCustomerId, setOptInComplete, setPersonalInfo, setUID } from '.';
import { introduceToAnalytics, toKnownCustomer } from './personalInfo';

const receiveIdentity =
  (identity: IdentityUserInfo): AppThunk =>
  (dispatch) => {
    const customer = toKnownCustomer(identity);
    dispatch(setPersonalInfo(customer.personalInfo));
    dispatch(setUID(customer.UID));
    introduceToAnalytics(identity);
  };

/** Restores the customer of an earlier run. */
export const loadUserFromStorage = (): AppThunk<Promise<void>> => async (dispatch) => {
  const keys = [StorageKeys.OCAPICustomerId, StorageKeys.LoyaltyStatus, StorageKeys.Profile];
  const [customerId, loyaltyStatus, stored] = (await multiGet(keys)).map(([, value]) => value);
  dispatch(setCustomerId(customerId ?? undefined));
  // Today nothing stores it: it may come from an earlier version of the app.
  QAV.loyaltyStatus = loyaltyStatus ?? '';
  if (!stored) return;
  try {
    const identity = JSON.parse(stored) as IdentityUserInfo;
    dispatch(receiveIdentity(identity));
    introduceToMarketing(identity);
  } catch (error) {
    // The next sign-in overwrites an unreadable record.
    LogService.error(ERROR_CODES.STORAGE_ERROR, ERROR_CODES.REQUEST_SESSION, error);
  }
};

/** Whether the programme knows already that this member uses the brand's app. */
const isAppKnown = ({ loyalty }: IdentityUserInfo) =>
  !!(isTovrin() ? loyalty?.Download_Open_Tovrin_App__c : loyalty?.Download_Open_Kestrine_App__c);

const setUpLoyalty =
  (identity: IdentityUserInfo): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerID } = getState().userProfile;
    if (identity.loyalty?.Id && customerID && !isAppKnown(identity)) {
      const register = () => registerLoyaltyAppDownload(customerID);
      await succeeds(logged('LoyaltyService', 'The first start of the app could not be registered', register));
    }
    // Meanwhile somebody else may have taken over the phone.
    if (getState().userProfile.customerID !== customerID) return;
    // Reports expect this method for social sign-ins too.
    analyticsOptionsEventRaised(INFORMATION_EVENT.LOGIN.LOGIN, {
      user_id: identity.loyalty?.ProgramId ?? '',
      method: ProvidersGA4.email,
    });
  };

/**
 * After a sign-in: the customer's record goes into the store. The sign-in doesn't wait for the rest, and never fails
 * because of it.
 */
export async function loginProfileSetup(dispatch: AppDispatch, identity: IdentityUserInfo): Promise<void> {
  const setUp = async () => {
    dispatch(receiveIdentity(identity));
    void dispatch(fetchOlderProfile({}, identity));
    void dispatch(setUpLoyalty(identity));
    // Customers who are new to the app are asked for consents, once. The profile tab needs to know right away.
    const wasAsked = await getItem(StorageKeys.FB_SMSandEmailOptedInWasShowed);
    dispatch(setOptInComplete(!!wasAsked || isAppKnown(identity)));
  };
  await succeeds(logged('Authorization Service', 'Error related to get profile while signin', setUp));
}
