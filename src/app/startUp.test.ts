import './wire';

import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { readyForSignIn } from '@/services/authentication/readyForSignIn';
import { OCAPI } from '@/services/http/OCAPI';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { appStarted } from '@/store/appConfig';
import {
  clearAuthState,
  emailSignIn,
  setAppLaunchTokenLoaded,
  signOut,
} from '@/store/authentication/AuthenticationSlice';
import { getPanels } from '@/store/home';
import { selectContentRound } from '@/store/network';

import { updateNetworkConnectionStatus } from './connection';
import { _handleAppStateChange } from './foreground';
import { catchUp, endStart, initializeApp } from './startUp';

let mockIsConnected = true;
const mockHideSplash = jest.fn(async () => undefined);
jest.mock('@/platform/connectivity', () => ({
  isOnline: () => mockIsConnected,
  getConnection: async () => ({ isConnected: mockIsConnected }),
  onConnectionChange: () => () => undefined,
}));
// Pauses grow as they do for customers, at a twentieth of the length.
jest.mock('@/runtime/growingPauses', () => {
  const real = jest.requireActual<typeof import('@/runtime/growingPauses')>('@/runtime/growingPauses');
  return {
    growingPauses: (free?: number) => {
      const next = real.growingPauses(free);
      return () => next() / 20;
    },
  };
});
jest.mock('@/platform/splash', () => ({ hideSplash: () => mockHideSplash() }));

const sandbox = setUpSandboxApp();

beforeEach(async () => {
  mockIsConnected = true;
  await sandbox.reset();
  store.dispatch(clearAuthState());
  store.dispatch(setAppLaunchTokenLoaded(false));
  mockHideSplash.mockClear();
});
afterEach(() => endStart());

const auth = () => store.getState().auth;
const isOpen = () => auth().appLaunchTokenLoaded && mockHideSplash.mock.calls.length === 1;

const isVersionChecked = () => sandbox.sentTo('check-for-update').length > 0;

async function signInAndRestart() {
  await initializeApp();
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  expect(auth().loginStatus).toBe('LOGGED');
  store.dispatch(clearAuthState());
  mockHideSplash.mockClear();
  sandbox.requests.length = 0;
}

test('a first start opens the shop for one guest', async () => {
  await initializeApp();
  expect(isOpen()).toBe(true);
  expect(await getItem('auth_token_type')).toBe('guest');
  expect(sandbox.sentTo('hint=guest')).toHaveLength(1);
  // The home screen asks them to sign in, however late it comes.
  expect(auth().showLoginModal).toBe(true);
  await waitUntil(isVersionChecked);
});

test('without the flag service a customer stays signed in, and the app is still checked for updates', async () => {
  await signInAndRestart();
  await removeItem('featureFlags');
  sandbox.sandbox.settings.down = ['gateway'];
  await initializeApp();
  expect(isOpen()).toBe(true);
  expect(auth().loginStatus).toBe('LOGGED');
  await waitUntil(isVersionChecked);
});

test('the app opens when nothing answers', async () => {
  sandbox.cutAfter(0);
  await initializeApp();
  expect(isOpen()).toBe(true);
});

test('offline, a customer of an earlier run is known and anybody else is nobody', async () => {
  mockIsConnected = false;
  await initializeApp();
  expect(isOpen()).toBe(true);
  expect(auth().loginStatus).not.toBe('LOGGED');
  expect(sandbox.requests).toEqual([]);

  mockIsConnected = true;
  await signInAndRestart();
  mockIsConnected = false;
  await initializeApp();
  expect(auth().loginStatus).toBe('LOGGED');
});

test('a sign-in that failed half-way makes nobody a customer offline, and is forgotten at the next start', async () => {
  await initializeApp();
  sandbox.sandbox.settings.down = ['login'];
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  mockIsConnected = false;
  await initializeApp();
  expect(auth().loginStatus).not.toBe('LOGGED');

  sandbox.sandbox.settings.down = [];
  mockIsConnected = true;
  expect(await getItem('profile')).toContain('tier1@example.com');
  await initializeApp();
  expect([await getItem('auth_token_type'), await getItem('profile')]).toEqual(['guest', null]);
});

test('an app that started offline catches up on everything once it is online', async () => {
  mockIsConnected = false;
  await initializeApp();
  await updateNetworkConnectionStatus(false);
  expect(store.getState().network.hasNetworkConnection).toBe(false);
  sandbox.sandbox.settings.flags = { FF_CHATBOT: 'true' };

  mockIsConnected = true;
  await updateNetworkConnectionStatus(true);
  expect(store.getState().network.hasNetworkConnection).toBe(true);
  expect((await OCAPI.get('product_search?q=dress&count=1')).status).toBe(200);
  expect(store.getState().featureFlags.FF_CHATBOT).toBe(true);
  expect(store.getState().productBadges).not.toEqual([]);
  expect(sandbox.sentTo('check-for-update')).toHaveLength(1);
});

test('the session of somebody who signed out offline ends with the next connection', async () => {
  await signInAndRestart();
  const { identitySessions } = sandbox.sandbox.world.customers;
  sandbox.cutAfter(0);
  await store.dispatch(signOut());
  expect(identitySessions).toHaveLength(1);
  sandbox.cutAfter(Infinity);
  await initializeApp();
  await waitUntil(() => identitySessions.length === 0);
});

test('offline again while the app catches up: the late end of that changes nothing', async () => {
  await initializeApp();
  sandbox.sandbox.settings.delayMs = 50;
  const back = updateNetworkConnectionStatus(true);
  mockIsConnected = false;
  await updateNetworkConnectionStatus(false);
  await back;
  expect(store.getState().network.hasNetworkConnection).toBe(false);
  mockIsConnected = true;
  await updateNetworkConnectionStatus(true);
});

test.each(['remote-config', 'gateway', 'login'])('a "%s" that never answers keeps nobody out', async (service) => {
  sandbox.sandbox.settings.silent = [service];
  const hasGivenUp = jest.fn();
  const network = globalThis.fetch;
  globalThis.fetch = (...request) =>
    network(...request).catch((error: unknown) => {
      hasGivenUp();
      throw error;
    });
  await initializeApp();
  globalThis.fetch = network;
  expect(mockHideSplash).toHaveBeenCalledTimes(1);
  // The app doesn't wait for the end of its patience with the request.
  expect(hasGivenUp).not.toHaveBeenCalled();
  if (service !== 'login') expect(auth().appLaunchTokenLoaded).toBe(true);
  // Otherwise the next start would wait for these requests.
  await sandbox.reset();
  await catchUp();
});

test('while the login refuses, the app asks ever more seldom, and opens once it is back', async () => {
  sandbox.sandbox.settings.down = ['login'];
  await initializeApp();
  // What the home screen does whenever loading is worth it.
  let round = selectContentRound(store.getState());
  const stop = store.subscribe(() => {
    const next = selectContentRound(store.getState());
    const isNew = next !== round;
    round = next;
    if (next && isNew) void store.dispatch(getPanels());
  });
  await new Promise((resolve) => setTimeout(resolve, 1500));
  expect(sandbox.requests.length).toBeLessThan(15);

  sandbox.sandbox.settings.down = [];
  await waitUntil(() => store.getState().homeCMS.status === 'SUCCESS');
  stop();
});

test('a shop closed for maintenance is noticed without the login, and so is its opening', async () => {
  sandbox.sandbox.settings.down = ['login'];
  sandbox.sandbox.settings.flags = { FF_MAINTENANCE: 'true' };
  await initializeApp();
  expect(store.getState().featureFlags.FF_MAINTENANCE).toBe(true);
  expect(sandbox.sentTo('check-for-update')).toEqual([]);

  Object.assign(sandbox.sandbox.settings, { down: [], flags: {} });
  await waitUntil(() => !store.getState().featureFlags.FF_MAINTENANCE);
});

test('a sign-in in the first moments waits for the session that the start opens', async () => {
  sandbox.sandbox.settings.delayMs = 20;
  const started = initializeApp();
  await readyForSignIn();
  expect(await getItem('auth_token_type')).toBe('guest');
  await started;
});

test('starts are counted, and the first one is dated', async () => {
  const config = () => store.getState().app.config;
  store.dispatch(appStarted());
  await waitUntil(() => config().appStartCount === 1 && config().firstAccessDate !== '');
  const firstDate = config().firstAccessDate;
  expect(firstDate).toMatch(/^\d\d\/\d\d\/\d{4}$/);
  store.dispatch(appStarted());
  await waitUntil(() => config().appStartCount === 2);
  expect(await getItem('NODELETE_appStartCount')).toBe('2');
  expect(await getItem('NODELETE_dateFirstAccess')).toBe(firstDate);
});

test.each([
  { age: 1800, isLive: true },
  { age: 1801, isLive: false },
])('back in the foreground, a push record of $age seconds is live: $isLive', async ({ age, isLive }) => {
  jest.spyOn(Date, 'now').mockReturnValue(2_000_000_900);
  const record = { timestamp: 2_000_000 - age, notificationId: 'n1', validity: true };
  await setItem('pushNotification', JSON.stringify(record));
  _handleAppStateChange('active');
  await new Promise((resolve) => setTimeout(resolve, 30));
  jest.mocked(Date.now).mockRestore();
  expect(JSON.parse((await getItem('pushNotification')) ?? '')).toEqual(
    isLive ? record : { timestamp: null, notificationId: 'n1', validity: false },
  );
});

test('coming back, the app asks again whether the shop still serves this version', async () => {
  await initializeApp();
  await catchUp();
  // While a session is being opened nobody comes back.
  await waitUntil(() => isVersionChecked() && auth().requestStatus !== 'FETCHING');
  sandbox.requests.length = 0;
  _handleAppStateChange('active');
  await waitUntil(isVersionChecked);
});

test('coming back in the middle of a sign-in is no new visit', async () => {
  const sessionId = () => store.getState().session.sessionId;
  const earlier = sessionId();
  const signIn = store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  _handleAppStateChange('active');
  expect(sessionId()).toBe(earlier);
  await signIn;
  _handleAppStateChange('background');
  expect(sessionId()).toBe(earlier);
  _handleAppStateChange('active');
  expect(sessionId()).not.toBe(earlier);
});

test('coming back after hours, the app notices that the shop has closed meanwhile', async () => {
  await initializeApp();
  await catchUp();
  const { flags } = JSON.parse((await getItem('featureFlags')) ?? '');
  await setItem('featureFlags', JSON.stringify({ flags, lastUpdated: new Date(0).toISOString() }));
  sandbox.sandbox.settings.flags = { FF_MAINTENANCE: 'true' };
  _handleAppStateChange('active');
  await waitUntil(() => store.getState().featureFlags.FF_MAINTENANCE === true);
});
