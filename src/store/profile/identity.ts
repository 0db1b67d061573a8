import { analyticsOptionsEventRaised, INFORMATION_EVENT } from '@/analytics/customEvents';
import { StorageKeys } from '@/config/storageKeys';
import { getItem } from '@/platform/keyValueStore';
import type { IdentityUserInfo } from '@/services/authentication/AuthorizationService';
import { ProvidersGA4 } from '@/services/authentication/socialSignIn';

import type { AppDispatch, AppThunk } from '..';
import { setCustomerId, setPersonalInfo, setUID } from '.';
import { introduceToAnalytics, toKnownCustomer } from './personalInfo';

const receiveIdentity =
  (identity: IdentityUserInfo): AppThunk =>
  (dispatch) => {
    const customer = toKnownCustomer(identity);
    dispatch(setPersonalInfo(customer.personalInfo));
    dispatch(setUID(customer.UID));
    introduceToAnalytics(customer);
  };

/** Restores the customer of an earlier run. */
export const loadUserFromStorage = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(setCustomerId((await getItem(StorageKeys.OCAPICustomerId)) ?? undefined));
  const stored = await getItem(StorageKeys.Profile);
  if (!stored) return;
  try {
    dispatch(receiveIdentity(JSON.parse(stored) as IdentityUserInfo));
  } catch {
    // Ignore an unreadable record: the next sign-in overwrites it.
  }
};

/** After a sign-in: the customer's record goes into the store. Bag and loyalty join in here. */
export async function loginProfileSetup(dispatch: AppDispatch, identity: IdentityUserInfo): Promise<void> {
  dispatch(receiveIdentity(identity));
  // Reports expect this method for social sign-ins too.
  analyticsOptionsEventRaised(INFORMATION_EVENT.LOGIN.LOGIN, {
    user_id: identity.loyalty?.ProgramId ?? '',
    method: ProvidersGA4.email,
  });
}
