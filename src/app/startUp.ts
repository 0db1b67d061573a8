import { createExperimentsClient } from '@/analytics/experiments';
import { initializeAppFeatureFlags, remoteSettings, settingsForStart } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { readPaymentReturn } from '@/links/paymentReturn';
import { getConnection } from '@/platform/connectivity';
import { answerInTime } from '@/platform/fetchInTime';
import { getItem, setItem } from '@/platform/keyValueStore';
import { getLaunchUrl } from '@/platform/links';
import { outsideFlow } from '@/platform/outsideFlow';
import { hideSplash } from '@/platform/splash';
import { NavigationService } from '@/routing/NavigationService';
import { growingPauses } from '@/runtime/growingPauses';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { AuthorizationService } from '@/services/authentication/AuthorizationService';
import type { CommerceSession } from '@/services/authentication/commerceTokens';
import { hasCustomerSession } from '@/services/authentication/customerSession';
import { endFormerSession } from '@/services/authentication/identityTokens';
import { holdSignIns } from '@/services/authentication/readyForSignIn';
import { isOrderInProgress, rememberReturn } from '@/services/checkout/orderInProgress';
import { createBFFClient, hasBFFClient } from '@/services/content/client';
import { store } from '@/store';
import {
  checkSession,
  getUserRoles,
  loggedIn,
  openMissingSession,
  setAppLaunchTokenLoaded,
  verifiedUserFromStorage,
} from '@/store/authentication/AuthenticationSlice';
import { ConfigureSignifydSDK, findBagAgain, giveUpOrder, isOrderOpen } from '@/store/checkout';
import { fetchFeatureFlags } from '@/store/featureFlags';
import { getPanelsAhead } from '@/store/home';
// eslint-disable-next-line @typescript-eslint/no-restricted-imports -- the older slots hear who starts
import { userSessionType } from '@/store/older/navigationActions';
import { getProductBadges } from '@/store/productBadges';
import { loadUserFromStorage } from '@/store/profile/identity';
import { fetchProfile } from '@/store/profile/personalInfo';
import { checkForMaintenance, checkForUpdate } from '@/store/session';
import { fetchWishlist } from '@/store/wishlist';

import { endPayment, openBag } from './endPayment';
import { need } from './need';

const { dispatch } = store;

/** Upper limit for waiting on anything that isn't strictly required to open the app. */
const PATIENCE_MS = 2000;

let patienceEnd = 0;

function renewPatience(): void {
  patienceEnd = Date.now() + PATIENCE_MS;
}

const inPatience = (work: Promise<unknown>) =>
  // `Math.min`, since a device clock that is put back meanwhile would make the wait longer.
  answerInTime(work, Math.min(patienceEnd - Date.now(), PATIENCE_MS)).catch(() => undefined);

function connectClients(): void {
  void createBFFClient();
  createExperimentsClient();
}

/** The settings contain service URLs, so requests wait for them, then fall back to the build's own values. */
async function waitForSettings(): Promise<void> {
  await inPatience(settingsForStart());
  if (!hasBFFClient()) connectClients();
}

// Everything that start-up loads, each with its dependencies. `catchUp` retries what has failed.

const settings = need('The remote settings', async () => {
  await remoteSettings();
  connectClients();
  void dispatch(ConfigureSignifydSDK());
  // Remote settings can override feature flags.
  if (await flags.get()) await dispatch(fetchFeatureFlags());
});

const flags = need('The feature flags', async () => {
  // The gateway's URL is a build setting, so the flag list can load in parallel.
  await Promise.all([initializeAppFeatureFlags(), waitForSettings()]);
  await dispatch(fetchFeatureFlags());
});

const CHECKS = {
  category: 'Maintenance and Update Check',
  text: 'Error checking for maintenance or update:',
};

const openShop = need(
  'An open shop',
  async () => {
    if (!(await flags.get())) throw new Error('The feature flags are needed for the maintenance check.');
    if (!(await dispatch(checkForMaintenance()))) return;
    flags.renew();
    throw new Error('The shop is closed for maintenance.');
  },
  CHECKS,
);

const version = need(
  'A version that the shop serves',
  async () => {
    await openShop.get();
    if (store.getState().featureFlags.FF_MAINTENANCE) {
      throw new Error('The update check is skipped during maintenance.');
    }
    await dispatch(checkForUpdate());
  },
  CHECKS,
);

let isNewStart = false;

const session = need('A session', async () => {
  await waitForSettings();
  if (!isNewStart) return dispatch(openMissingSession()).unwrap();
  // Rejects when the device refuses to say. The next try asks again: until then nobody is taken for a guest.
  const isCustomer = await hasCustomerSession();
  if (isCustomer) await loadCustomer();
  isNewStart = false;
  await dispatch(checkSession());
  await AuthorizationService.initialize();
  if (isCustomer) return;
  QAV.USER_TYPE = USER_TYPES.GUEST;
  if (!AuthorizationService.authToken) throw new Error('No guest session could be opened.');
});

const formerSession = need('The end of a former session', async () => {
  await waitForSettings();
  await endFormerSession();
});

const forCustomers = (work: () => Promise<unknown>) => async () => {
  if (!(await session.get())) throw new Error('There is no session yet.');
  if (loggedIn(store.getState())) await work();
};

// The customer may come back from a payment page to an app that the phone has closed meanwhile.
const payment = need('The end of a payment', async () => {
  const link = (await getLaunchUrl()) ?? '';
  const back = readPaymentReturn(link);
  // An update that restarts the app, or Android's list of recent apps, has the same link launch it again.
  const isNew = back && (await getItem(StorageKeys.EndedPaymentLink)) !== link;
  // First of all, since the app may be closed again before there is a session.
  if (isNew) await rememberReturn(back);
  if (!(await session.get())) throw new Error('There is no session yet.');
  if (!isNew) return giveUpOrder(store.getState().userProfile.customerID ?? '');
  await outsideFlow(() => endPayment(back));
  await setItem(StorageKeys.EndedPaymentLink, link);
});

// Reading the bag also ends an unpaid order of the last run, so that its products return to the bag.
const bag = need(
  'The bag',
  forCustomers(async () => {
    if (!(await payment.get())) throw new Error('An order that is being paid would be cancelled.');
    // The order confirmation still shows the old bag. It reads the new one when it closes.
    if (isOrderOpen(store.getState())) return;
    const { state } = await dispatch(findBagAgain());
    // Shows customers that their products are back in the bag. They may just have pressed "Back" on a payment page,
    // which in a browser starts the app anew.
    if (state === 'cancelled' && !(await getLaunchUrl())) await openBag();
  }),
);

const roles = need(
  "The customer's roles",
  forCustomers(() => dispatch(getUserRoles()).unwrap()),
);

// Until it has loaded, the app shows the profile stored on the device.
const profile = need(
  "The customer's profile",
  forCustomers(() => dispatch(fetchProfile()).unwrap()),
);

// Loaded at the start, so that product pages show the right heart.
const wishlist = need(
  'The wishlist',
  forCustomers(async () => {
    if (!(await dispatch(fetchWishlist()))) throw new Error('The wishlist could not be read.');
  }),
);

const badges = need('The product badges', () => dispatch(getProductBadges()));

const needs = [
  settings,
  flags,
  session,
  formerSession,
  openShop,
  version,
  payment,
  bag,
  roles,
  profile,
  wishlist,
  badges,
];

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

/** Stops the retries. */
export function endStart(): void {
  hasStarted = false;
  clearNextTry();
}

/** Loads whatever is still missing. Retries failures with increasing delays. */
export async function catchUp(): Promise<void> {
  clearNextTry();
  // Called again when the connection returns.
  if (!(await getConnection()).isConnected) return;
  renewPatience();
  // Somebody may have signed out without network.
  formerSession.renew();
  // An order that could not be cancelled still holds the bag's products: read the bag again, which retries it.
  // So does one of which the device can't tell right now.
  const isHeld = await isOrderInProgress(store.getState().userProfile.customerID ?? '').catch(() => true);
  if (isHeld) bag.renew();
  const isThere = await Promise.all(needs.map((one) => one.get()));
  if (!isThere.every(Boolean)) catchUpLater();
}

/** Back in the foreground: checks again, with the current flag list, and loads whatever else is still missing. */
export async function checkForMaintenanceOrUpdate(): Promise<void> {
  flags.renew();
  openShop.renew();
  version.renew();
  await catchUp();
}

/** Resolves when everything has loaded, or after `PATIENCE_MS`. */
export async function catchUpOnline(): Promise<void> {
  flags.renew();
  openShop.renew();
  const caughtUp = catchUp();
  await inPatience(caughtUp);
}

/** For requests without any session. If opening one fails, it is retried in the background. */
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
    if (await session.get()) LogService.info('AUTHENTICATION', 'The stored session was read', QAV.USER_TYPE);
    return;
  }
  if (await hasCustomerSession()) await loadCustomer();
  isNewStart = false;
}

async function start(): Promise<void> {
  const { isConnected } = await getConnection();
  const shopper = findShopper(isConnected)
    .catch((error: unknown) => LogService.info('AUTHENTICATION', 'The stored session could not be read', error))
    .then(() => {
      dispatch(userSessionType(QAV.USER_TYPE));
      dispatch(setAppLaunchTokenLoaded(true));
      dispatch(getPanelsAhead());
    });
  holdSignIns(shopper);
  void catchUp();
  // During maintenance that screen must open before the splash screen is hidden.
  await inPatience(Promise.all([shopper, isConnected && openShop.get()]));
}

/** Runs behind the splash screen. The app opens even when a step fails or never responds. */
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
  // Until the navigator has rendered, a white page would show.
  await NavigationService.NavigationReady.current?.promise;
  await hideSplash();
}
