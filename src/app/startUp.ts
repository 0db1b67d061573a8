import { createExperimentsClient } from '@/analytics/experiments';
import { initializeAppConfig, initializeAppFeatureFlags } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { getConnection } from '@/platform/connectivity';
import { getItem } from '@/platform/keyValueStore';
import { hideSplash } from '@/platform/splash';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { AuthorizationService, AuthType } from '@/services/authentication/AuthorizationService';
import { holdSignIns } from '@/services/authentication/readyForSignIn';
import { createBFFClient } from '@/services/content/client';
import { store } from '@/store';
import {
  checkSession,
  getUserRoles,
  setAppLaunchTokenLoaded,
  verifiedUserFromStorage,
} from '@/store/authentication/AuthenticationSlice';
import { fetchFeatureFlags } from '@/store/featureFlags';
import { getProductBadges } from '@/store/productBadges';
import { checkForMaintenance, checkForUpdate } from '@/store/session';
import { getAllInfoForBasket } from '@/store/upcoming/cart';
import { ConfigureSignifydSDK } from '@/store/upcoming/checkout';
import { loadUserFromStorage } from '@/store/upcoming/userProfile';

const { dispatch } = store;

/** Opens the maintenance screen or, when the shop is open, the forced-update one. Never rejects. */
export async function checkForMaintenanceOrUpdate(): Promise<void> {
  const onFailure = (error: unknown) =>
    LogService.info('Maintenance and Update Check', 'Error checking for maintenance or update:', error);
  try {
    if (!(await dispatch(checkForMaintenance()))) dispatch(checkForUpdate()).catch(onFailure);
  } catch (error) {
    onFailure(error);
  }
}

async function loadFlagDefaults(): Promise<void> {
  try {
    await initializeAppFeatureFlags();
  } catch (error) {
    // Without its flags the shop still opens: the customer stays signed in, and the checks run.
    LogService.info('Feature flags', 'The flags could not be loaded at start', error);
  }
}

// Each step builds on those before it: settings, clients, flags, then who the shopper is.
async function startOnline(): Promise<void> {
  // The gateway's address is that of the build, so its flags needn't wait for the settings.
  const flagDefaults = loadFlagDefaults();
  await initializeAppConfig();
  ConfigureSignifydSDK();
  await createBFFClient();
  await createExperimentsClient();
  await flagDefaults;
  await dispatch(fetchFeatureFlags());
  await dispatch(checkSession());
  await AuthorizationService.initialize();
  void dispatch(getProductBadges());

  const { authToken, tokenType } = AuthorizationService;
  if (authToken && tokenType !== AuthType.Guest) {
    await dispatch(loadUserFromStorage());
    dispatch(verifiedUserFromStorage());
    await Promise.all([dispatch(getAllInfoForBasket()), dispatch(getUserRoles())]);
  } else {
    QAV.USER_TYPE = USER_TYPES.GUEST;
    // The session check has opened a guest session already, unless that failed.
    if (!authToken) await AuthorizationService.signInAsGuest();
  }
  LogService.info('AUTHENTICATION', 'Stored authentication read', QAV.USER_TYPE);
  await checkForMaintenanceOrUpdate();
}

async function startOffline(): Promise<void> {
  if (!(await getItem(StorageKeys.ExchangeAccessToken))) return;
  await dispatch(loadUserFromStorage());
  dispatch(verifiedUserFromStorage());
  await dispatch(getUserRoles());
}

async function start(): Promise<void> {
  try {
    const { isConnected } = await getConnection();
    await (isConnected ? startOnline() : startOffline());
  } catch (error) {
    LogService.info('AUTHENTICATION', 'Start-up ended early', error);
  } finally {
    dispatch(setAppLaunchTokenLoaded(true));
    await hideSplash();
  }
}

/** Runs behind the splash screen. Whatever fails on the way, the app opens. */
export function initializeApp(): Promise<void> {
  const started = start();
  holdSignIns(started);
  return started;
}
