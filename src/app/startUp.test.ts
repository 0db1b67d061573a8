import './wire';

import * as remoteConfig from '@/config/remoteConfig';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import { readyForSignIn } from '@/services/authentication/readyForSignIn';
import * as baskets from '@/services/cart/baskets';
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
import { selectIsBagKnown } from '@/store/cart';
import { featureFlagReceive } from '@/store/featureFlags';
import { getPanels } from '@/store/home';
import { selectReloadKey } from '@/store/network';

import { updateNetworkConnectionStatus } from './connection';
import { _handleAppStateChange } from './foreground';
import { initializeApp, runPendingStartupTasks, stopStartupRetries } from './startUp';

let mockIsConnected = true;
const mockHideSplash = jest.fn(async () => undefined);
jest.mock('@/platform/connectivity', () => ({
  isOnline: () => mockIsConnected,
  getConnection: async () => ({ isConnected: mockIsConnected }),
  onConnectionChange: () => () => undefined,
}));
// Retry delays grow as in the app, but are 20 times shorter.
jest.mock('@/runtime/createBackoff', () => {
  const real = jest.requireActual<typeof import('@/runtime/createBackoff')>('@/runtime/createBackoff');
  return {
    createBackoff: (free?: number) => {
      const next = real.createBackoff(free);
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
afterEach(() => stopStartupRetries());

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

test('opens one guest session at the first launch', async () => {
  await initializeApp();
  expect(isOpen()).toBe(true);
  expect(await getItem('auth_token_type')).toBe('guest');
  expect(sandbox.sentTo('hint=guest')).toHaveLength(1);
  // Opening the guest session must not reset this flag: with the flag set, the home screen opens the sign-in.
  expect(auth().showLoginModal).toBe(true);
  await waitUntil(isVersionChecked);
});

test('keeps the customer signed in and checks for updates when the feature flags are unavailable', async () => {
  await signInAndRestart();
  await removeItem('featureFlags');
  sandbox.sandbox.settings.down = ['gateway'];
  await initializeApp();
  expect(isOpen()).toBe(true);
  expect(auth().loginStatus).toBe('LOGGED');
  await waitUntil(isVersionChecked);
});

test('opens the app when all requests fail', async () => {
  sandbox.cutAfter(0);
  await initializeApp();
  expect(isOpen()).toBe(true);
});

test('signs in a customer offline only if an earlier launch has stored their session', async () => {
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

test('ignores an incomplete sign-in at an offline launch, and deletes its data at the next online launch', async () => {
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

test('loads all missing data when the connection returns after an offline launch', async () => {
  mockIsConnected = false;
  await initializeApp();
  await updateNetworkConnectionStatus(false);
  expect(store.getState().network.hasNetworkConnection).toBe(false);
  sandbox.sandbox.settings.flags = { FF_CHATBOT: 'true' };

  const aMinuteLater = Date.now() + 60_000;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => aMinuteLater);
  mockIsConnected = true;
  await updateNetworkConnectionStatus(true);
  clock.mockRestore();
  expect(store.getState().network.hasNetworkConnection).toBe(true);
  expect((await OCAPI.get('product_search?q=dress&count=1')).status).toBe(200);
  expect(store.getState().featureFlags.FF_CHATBOT).toBe(true);
  expect(store.getState().productBadges).not.toEqual([]);
  expect(sandbox.sentTo('check-for-update')).toHaveLength(1);
});

test('revokes the session at the next online launch if the customer has signed out offline', async () => {
  await signInAndRestart();
  const { identitySessions } = sandbox.sandbox.world.customers;
  sandbox.cutAfter(0);
  await store.dispatch(signOut());
  expect(identitySessions).toHaveLength(1);
  sandbox.cutAfter(Infinity);
  await initializeApp();
  await waitUntil(() => identitySessions.length === 0);
});

test('stays offline when the connection is lost again while missing data is loading', async () => {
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

test.each(['remote-config', 'gateway', 'login'])(
  'opens the app when the service "%s" never responds',
  async (service) => {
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
    // The app opens before the request times out.
    expect(hasGivenUp).not.toHaveBeenCalled();
    if (service !== 'login') expect(auth().appLaunchTokenLoaded).toBe(true);
    // Finish these requests, or the launch in the next test would wait for them.
    await sandbox.reset();
    await runPendingStartupTasks();
  },
);

test('retries with growing delays while the login service is down, and loads content afterwards', async () => {
  sandbox.sandbox.settings.down = ['login'];
  await initializeApp();
  // Load the content whenever `selectReloadKey` changes, as the home screen does.
  let reloadKey = selectReloadKey(store.getState());
  const stop = store.subscribe(() => {
    const next = selectReloadKey(store.getState());
    const isNew = next !== reloadKey;
    reloadKey = next;
    if (next && isNew) void store.dispatch(getPanels());
  });
  await new Promise((resolve) => setTimeout(resolve, 1500));
  expect(sandbox.requests.length).toBeLessThan(15);

  sandbox.sandbox.settings.down = [];
  await waitUntil(() => store.getState().homeCMS.status === 'SUCCESS');
  stop();
});

test('detects maintenance while the login service is down, and later the end of the maintenance', async () => {
  sandbox.sandbox.settings.down = ['login'];
  sandbox.sandbox.settings.flags = { FF_MAINTENANCE: 'true' };
  await initializeApp();
  expect(store.getState().featureFlags.FF_MAINTENANCE).toBe(true);
  expect(sandbox.sentTo('check-for-update')).toEqual([]);

  Object.assign(sandbox.sandbox.settings, { down: [], flags: {} });
  await waitUntil(() => !store.getState().featureFlags.FF_MAINTENANCE);
});

test('detects the end of a maintenance that the remote settings have reported', async () => {
  sandbox.sandbox.settings.remote.FF_MAINTENANCE = 'true';
  await remoteConfig.renewRemoteSettings();
  await initializeApp();
  expect(store.getState().featureFlags.FF_MAINTENANCE).toBe(true);
  delete sandbox.sandbox.settings.remote.FF_MAINTENANCE;
  await waitUntil(() => !store.getState().featureFlags.FF_MAINTENANCE);
});

test('uses expired feature flags until the gateway responds, but ignores their maintenance flag', async () => {
  store.dispatch(featureFlagReceive({ FF_CHATBOT: false, FF_MAINTENANCE: false }));
  const flags = { FF_CHATBOT: 'true', FF_MAINTENANCE: 'true' };
  await setItem('featureFlags', JSON.stringify({ flags, lastUpdated: new Date(0).toISOString() }));
  Object.assign(sandbox.sandbox.settings, { down: ['gateway'], flags });
  await initializeApp();
  await waitUntil(() => sandbox.sentTo('FeatureFlags').length > 1);
  expect(store.getState().featureFlags).toMatchObject({ FF_CHATBOT: true, FF_MAINTENANCE: false });
  sandbox.sandbox.settings.down = [];
  await waitUntil(() => store.getState().featureFlags.FF_MAINTENANCE === true);
});

test('uses expired feature flags while neither the gateway nor the remote settings respond', async () => {
  store.dispatch(featureFlagReceive({ FF_CHATBOT: false }));
  const lastUpdated = new Date(0).toISOString();
  await setItem('featureFlags', JSON.stringify({ flags: { FF_CHATBOT: 'true' }, lastUpdated }));
  sandbox.sandbox.settings.silent = ['gateway'];
  let respond = () => {};
  const response = new Promise<void>((resolve) => (respond = resolve));
  jest.spyOn(remoteConfig, 'remoteSettings').mockReturnValueOnce(response);
  await initializeApp();
  const { FF_CHATBOT } = store.getState().featureFlags;
  // Finish these requests, or the launch in the next test would wait for them.
  respond();
  await sandbox.reset();
  await runPendingStartupTasks();
  expect(FF_CHATBOT).toBe(true);
});

test('returns the feature flags only after those on the device have been read', async () => {
  await setItem(
    'featureFlags',
    JSON.stringify({ flags: { FF_STORED: 'true' }, lastUpdated: new Date().toISOString() }),
  );
  const isLoaded = remoteConfig.initializeAppFeatureFlags();
  expect(await remoteConfig.getFeatureFlags()).toEqual({ FF_STORED: true });
  await isLoaded;
});

test('a restart during maintenance keeps the shop closed while the gateway fails', async () => {
  store.dispatch(featureFlagReceive({ FF_MAINTENANCE: false }));
  const flags = { FF_CHATBOT: 'true', FF_MAINTENANCE: 'true' };
  await setItem('featureFlags', JSON.stringify({ flags, lastUpdated: new Date().toISOString() }));
  sandbox.sandbox.settings.down = ['gateway'];
  const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation(() => undefined);
  await initializeApp();
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'MaintenanceModal' });
  sandbox.sandbox.settings.down = [];
  await waitUntil(() => !store.getState().featureFlags.FF_MAINTENANCE);
  navigate.mockRestore();
});

describe('a request that a service refuses at start-up', () => {
  /** Refuses up to `times` requests whose URL or body contains the text. Returns the number of refused requests. */
  const refuse = (text: string, times: number, response: () => Response) => {
    const network = globalThis.fetch;
    let count = 0;
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
      const request = new Request(input, init);
      const isReport = request.url.includes('/records');
      const isMeant = !isReport && `${request.url} ${await request.clone().text()}`.includes(text);
      if (!isMeant || count === times) return network(request);
      count += 1;
      return response();
    });
    return () => count;
  };
  afterEach(() => jest.restoreAllMocks());

  test.each([
    // The app sends this query again after renewing the token.
    ["the customer's roles", 'currentUser', () => Response.json({ errors: [{ message: 'Unauthorized' }] }), 2],
    ["the customer's roles", 'currentUser', () => Response.json({ message: 'Forbidden' }, { status: 403 }), 1],
    ["the customer's profile", 'getCCProfileInfo', () => Response.json([], { status: 400 }), 1],
    [
      "the customer's profile",
      'getCCProfileInfo',
      () => Response.json([{ errorCode: 'INSUFFICIENT_ACCESS' }], { status: 403 }),
      1,
    ],
    ['the product badges', 'BadgesRanking', () => Response.json({ message: 'Wrong' }, { status: 401 }), 1],
    ['the product badges', 'BadgesRanking', () => Response.json({ message: 'No route' }, { status: 404 }), 1],
  ])('is not repeated: %s', async (_name, text, response, expected) => {
    await signInAndRestart();
    await runPendingStartupTasks();
    const refusals = refuse(text, Infinity, response);
    await initializeApp();
    await runPendingStartupTasks();
    await runPendingStartupTasks();
    expect(refusals()).toBe(expected);
  });

  test.each([
    ["the customer's roles", 'currentUser'],
    ["the customer's profile", 'getCCProfileInfo'],
    ['the product badges', 'BadgesRanking'],
  ])("is repeated if a firewall's page replaced the response: %s", async (_name, text) => {
    await signInAndRestart();
    await runPendingStartupTasks();
    const refusals = refuse(text, 2, () => new Response('<html>Blocked</html>', { status: 403 }));
    await initializeApp();
    await waitUntil(() => refusals() === 2);
    await runPendingStartupTasks();
  });

  test.each([
    ['a guest session', 'hint=guest', async () => (await getItem('auth_token_type')) === 'guest'],
    ['the feature flags', 'FeatureFlags', async () => !!(await getItem('featureFlags'))],
    ['the bag', '/baskets', async () => selectIsBagKnown(store.getState())],
  ])('is repeated if the app needs its response: %s', async (_name, text, hasArrived) => {
    if (text === '/baskets') await signInAndRestart();
    const refusals = refuse(text, 3, () => Response.json({ error: 'invalid_request' }, { status: 400 }));
    await initializeApp();
    await waitUntil(async () => refusals() === 3 && (await hasArrived()));
  });
});

test('delays a sign-in during the launch until a guest session is open', async () => {
  sandbox.sandbox.settings.delayMs = 20;
  const started = initializeApp();
  await readyForSignIn();
  expect(await getItem('auth_token_type')).toBe('guest');
  await started;
});

test('loads the bag again if its first reading after a sign-in fails', async () => {
  await initializeApp();
  await runPendingStartupTasks();
  const reading = jest.spyOn(baskets, 'getUserBaskets').mockRejectedValueOnce(new Error('lost'));
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await waitUntil(() => selectIsBagKnown(store.getState()));
  expect(reading).toHaveBeenCalledTimes(2);
  reading.mockRestore();
});

test('counts launches and stores the date of the first one', async () => {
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
])(
  'when the app returns to the foreground, invalidates push records older than 30 minutes ($age s old, valid: $isLive)',
  async ({ age, isLive }) => {
    jest.spyOn(Date, 'now').mockReturnValue(2_000_000_900);
    const record = { timestamp: 2_000_000 - age, notificationId: 'n1', validity: true };
    await setItem('pushNotification', JSON.stringify(record));
    _handleAppStateChange('active');
    await new Promise((resolve) => setTimeout(resolve, 30));
    jest.mocked(Date.now).mockRestore();
    expect(JSON.parse((await getItem('pushNotification')) ?? '')).toEqual(
      isLive ? record : { timestamp: null, notificationId: 'n1', validity: false },
    );
    // Finish the start-up tasks, or the launch in the next test would wait for them.
    await runPendingStartupTasks();
  },
);

test('repeats the update check when the app returns to the foreground', async () => {
  await initializeApp();
  await runPendingStartupTasks();
  // The app skips this check while a session is being opened.
  await waitUntil(() => isVersionChecked() && auth().requestStatus !== 'FETCHING');
  sandbox.requests.length = 0;
  _handleAppStateChange('active');
  await waitUntil(isVersionChecked);
});

test('keeps the session ID when the customer returns to the app during a sign-in', async () => {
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

test('detects maintenance when the app returns to the foreground after more than four hours', async () => {
  await initializeApp();
  await runPendingStartupTasks();
  const { flags } = JSON.parse((await getItem('featureFlags')) ?? '');
  await setItem('featureFlags', JSON.stringify({ flags, lastUpdated: new Date(0).toISOString() }));
  sandbox.sandbox.settings.flags = { FF_MAINTENANCE: 'true' };
  _handleAppStateChange('active');
  await waitUntil(() => store.getState().featureFlags.FF_MAINTENANCE === true);
});
