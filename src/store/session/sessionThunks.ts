import { setUserAnalytics } from '@/analytics/customEvents';
import { analyticsClearAllCustomDimensions, analyticsSetCustomDimensions } from '@/analytics/dimensions';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { NAV } from '@/constants/navigation';
import { getAllKeys, getItem, multiRemove, removeItem } from '@/platform/keyValueStore';
import { forgetContact } from '@/platform/marketingPush';
import { NavigationService } from '@/routing/NavigationService';
import { NO_CUSTOMER, QAV } from '@/runtime/QAV';
import { SessionService } from '@/services/SessionService';

import type { AppThunk } from '..';

/** Waits for the navigation container: at start the response can arrive before it is ready to navigate. */
async function openModal(screen: 'MaintenanceModal' | 'ForceUpdateModal'): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  NavigationService.navigate(NAV.STACKS.MODALS_STACK, { screen });
}

/** Opens the maintenance screen while the shop is closed, and leaves it afterwards. */
export const checkForMaintenance = (): AppThunk<Promise<boolean>> => async (_dispatch, getState) => {
  const isClosed = Boolean(getState().featureFlags.FF_MAINTENANCE);
  if (isClosed) await openModal(NAV.MODALS.MAINTENANCE_MODAL);
  else if (NavigationService.getCurrentRoute()?.name === NAV.MODALS.MAINTENANCE_MODAL) NavigationService.goBack();
  return isClosed;
};

/** Opens the forced-update screen when this app version is no longer supported. */
export const checkForUpdate = (): AppThunk<Promise<void>> => async () => {
  const { data } = await SessionService.checkForUpdate();
  if (data?.shouldForceUpdate) await openModal(NAV.MODALS.FORCE_UPDATE_MODAL);
};

/** Removes the customer's keys from storage; "shown once" markers stay. */
async function wipeStorage(): Promise<void> {
  // First: without it, what an end of the app leaves over is no session.
  await removeItem(StorageKeys.AuthTokenType);
  // The id may be gone already. An empty id would match, and delete, every key.
  const userId = await getItem(StorageKeys.UID);
  const isKept = (key: string) => key.includes('NODELETE') || (!!userId && key.includes(userId));
  await multiRemove((await getAllKeys()).filter((key) => !isKept(key)));
  // Last: tokens without it would count as those of an earlier customer whom a full phone has kept.
  await removeItem(StorageKeys.SessionOwner);
}

/** Wipes the stored session and the customer's data. Await it before storing a new session. */
export async function wipeSession(): Promise<void> {
  const wiped = wipeStorage();
  Object.assign(QAV, NO_CUSTOMER, { USER_TYPE: USER_TYPES.GUEST });
  setUserAnalytics(null);
  forgetContact();
  analyticsSetCustomDimensions({ signedIn: 'false', signedInHit: 'false' });
  analyticsClearAllCustomDimensions();
  await wiped;
}
