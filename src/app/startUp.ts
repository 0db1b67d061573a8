import { createExperimentsClient } from '@/analytics/experiments';
import { initializeAppFeatureFlags, remoteSettings, settingsForStart } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { getConnection } from '@/platform/connectivity';
import { getItem } from '@/platform/keyValueStore';
import { hideSplash } from '@/platform/splash';
import { growingPauses } from '@/runtime/growingPauses';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { AuthorizationService, AuthType } from '@/services/authentication/AuthorizationService';
import type { CommerceSession } from '@/services/authentication/commerceTokens';
import { holdSignIns } from '@/services/authentication/readyForSignIn';
import { createBFFClient, hasBFFClient } from '@/services/content/client';
import { store } from '@/store';
import {
  checkSession,
  getUserRoles,
  openMissingSession,
  setAppLaunchTokenLoaded,
  verifiedUserFromStorage,
} from '@/store/authentication/AuthenticationSlice';
import { getAllInfoForBasket } from '@/store/cart';
import { fetchFeatureFlags } from '@/store/featureFlags';
import { getProductBadges } from '@/store/productBadges';
import { checkForMaintenance, checkForUpdate } from '@/store/session';
import { ConfigureSignifydSDK } from '@/store/upcoming/checkout';
import { loadUserFromStorage } from '@/store/upcoming/userProfile';

import { need } from './need';

const { dispatch } = store;

/** So long anything waits for what it can do without. */
const PATIENCE_MS = 2000;

let patienceIsOver: Promise<unknown> = Promise.resolve();

function renewPatience(): void {
  patienceIsOver = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS));
}

const inPatience = (work: Promise<unknown>) => Promise.race([work.catch(() => undefined), patienceIsOver]);

function connectClients(): void {
  void createBFFClient();
  createExperimentsClient();
}

/** Addresses of services are among the settings, so whoever asks one waits; those of the build do as well. */
async function waitForSettings(): Promise<void> {
  await inPatience(settingsForStart());
  if (!hasBFFClient()) connectClients();
}

// What a start needs from outside, each with what it builds on. Whatever is missing is caught up.

const settings = need('The remote settings', async () => {
  await remoteSettings();
  connectClients();
  ConfigureSignifydSDK();
  // They can overrule flags.
  if (await flags.get()) await dispatch(fetchFeatureFlags());
});

const flags = need('The feature flags', async () => {
  // The gateway's address is that of the build.
  await Promise.all([initializeAppFeatureFlags(), waitForSettings()]);
  await dispatch(fetchFeatureFlags());
});

const openShop = need('An open shop', async () => {
  if (!(await flags.get())) throw new Error('Without flags nobody knows whether the shop is open.');
  if (!(await dispatch(checkForMaintenance()))) return;
  flags.renew();
  throw new Error('The shop is closed for maintenance.');
});

const version = need('A version that the shop serves', async () => {
  await openShop.get();
  if (store.getState().featureFlags.FF_MAINTENANCE) throw new Error('Nobody is asked while the shop is closed.');
  await dispatch(checkForUpdate());
});

let isNewStart = false;

const session = need('A session', async () => {
  await waitForSettings();
  if (!isNewStart) return dispatch(openMissingSession()).unwrap();
  isNewStart = false;
  await dispatch(checkSession());
  await AuthorizationService.initialize();
  const { authToken, tokenType } = AuthorizationService;
  if (authToken && tokenType !== AuthType.Guest) return loadCustomer();
  QAV.USER_TYPE = USER_TYPES.GUEST;
  if (!authToken) throw new Error('Not even a guest could be signed in.');
});

const forCustomers = (work: () => Promise<unknown>) => async () => {
  if (!(await session.get())) throw new Error('Nobody knows yet who the shopper is.');
  if (store.getState().auth.loggedIn) await work();
};

const bag = need(
  'The bag',
  forCustomers(() => dispatch(getAllInfoForBasket())),
);

const roles = need(
  "The customer's roles",
  forCustomers(() => dispatch(getUserRoles()).unwrap()),
);

const badges = need('The product badges', () => dispatch(getProductBadges()));

const needs = [settings, flags, session, openShop, version, bag, roles, badges];

async function loadCustomer(): Promise<void> {
  await dispatch(loadUserFromStorage());
  dispatch(verifiedUserFromStorage());
}

let hasStarted = false;
let nextPause = growingPauses();
let nextTry: ReturnType<typeof setTimeout> | undefined;

function catchUpLater(): void {
  if (hasStarted) nextTry ??= setTimeout(() => void catchUp(), nextPause());
}

function clearNextTry(): void {
  clearTimeout(nextTry);
  nextTry = undefined;
}

/** Ends what the start has begun. */
export function endStart(): void {
  hasStarted = false;
  clearNextTry();
}

/** Gets what the start is still missing; when that fails, again after a while, later each time. */
export async function catchUp(): Promise<void> {
  clearNextTry();
  // The return of the network calls again.
  if (!(await getConnection()).isConnected) return;
  renewPatience();
  const isThere = await Promise.all(needs.map((one) => one.get()));
  if (!isThere.every(Boolean)) catchUpLater();
}

/** The shop may have closed or opened meanwhile, and may serve newer versions only. */
export async function catchUpInForeground(): Promise<void> {
  openShop.renew();
  version.renew();
  await catchUp();
}

/** Settles when the app is up to date, or has waited long enough for that. */
export async function catchUpOnline(): Promise<void> {
  flags.renew();
  openShop.renew();
  const caughtUp = catchUp();
  await inPatience(caughtUp);
}

/** For requests that find no session at all. When none can be opened now, one is caught up. */
export async function openSession(): Promise<CommerceSession | undefined> {
  session.renew();
  if (!(await session.get())) {
    catchUpLater();
    return undefined;
  }
  const token = await getItem(StorageKeys.OCAPIAuthorizationToken);
  return token ? { OCAPIAuthorization: token } : undefined;
}

async function findShopper(isOnline: boolean): Promise<void> {
  if (isOnline) {
    await session.get();
  } else {
    isNewStart = false;
    if (await getItem(StorageKeys.ExchangeAccessToken)) await loadCustomer();
  }
}

async function start(): Promise<void> {
  const { isConnected } = await getConnection();
  const shopper = findShopper(isConnected)
    .catch((error: unknown) => LogService.info('AUTHENTICATION', 'The stored session could not be read', error))
    .then(() => dispatch(setAppLaunchTokenLoaded(true)));
  holdSignIns(shopper);
  void catchUp();
  // A closed shop says so before anything else is seen.
  await inPatience(Promise.all([shopper, isConnected && openShop.get()]));
}

/** Runs behind the splash screen. Whatever fails or never answers on the way, the app opens. */
export async function initializeApp(): Promise<void> {
  clearNextTry();
  needs.forEach((one) => one.renew());
  nextPause = growingPauses();
  isNewStart = true;
  hasStarted = true;
  renewPatience();
  const started = start();
  holdSignIns(started);
  await started;
  await hideSplash();
}
