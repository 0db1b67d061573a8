import './wire';

import { StorageKeys } from '@/config/storageKeys';
import { onAppStateChange } from '@/platform/appState';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { commerceCloudRefresh } from '@/services/authentication/commerceTokens';
import { refreshTokenSf } from '@/services/authentication/identityTokens';
import { OCAPI } from '@/services/http/OCAPI';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { clearAuthState, emailSignIn, signOut } from '@/store/authentication/AuthenticationSlice';
import { clearOrderState, payWithComponent, selectPlacedOrder } from '@/store/checkout';
import { customerLeft } from '@/store/customerLeft';
import { fillBag, standingOrders } from '@/store/testing/orders';

import { initializeApp, runPendingStartupTasks, stopStartupRetries } from './startUp';

/** Simulates a phone's storage and its failures. */
const mockPhone = {
  plain: new Map<string, string>(),
  secure: new Map<string, string>(),
  /** The option `keychainAccessible` of each keychain entry. As on iPhones, updating an entry keeps its old option. */
  readable: new Map<string, unknown>(),
  /** The app is killed after this number of storage changes. */
  changesLeft: Infinity,
  onEnd: () => {},
  hasEnded: false,
  /** Storage is full: AsyncStorage rejects all changes. Even removals need space, since iPhones write a new file. */
  isFull: false,
  /** The phone was switched on but not unlocked yet, so storage can't be read or written. */
  isLocked: false,
  /** Secure storage accepts this number of calls, and then rejects the next `refusals` calls. */
  callsToRefusal: Infinity,
  refusals: 1,
  /** Secure storage can't read the value of this key, and rejects with the phone's error message `why`. */
  unreadable: { key: '', why: '' },

  answerPlainly() {
    if (mockPhone.isLocked) throw new Error('Failed to read storage file.');
  },
  changePlainly(make: () => void) {
    mockPhone.answerPlainly();
    if (mockPhone.isFull) throw new Error('Failed to write manifest file.');
    mockPhone.change(make);
  },
  change(make: () => void) {
    if (mockPhone.changesLeft === 0) mockPhone.onEnd();
    else make();
    mockPhone.changesLeft = Math.max(0, mockPhone.changesLeft - 1);
  },
  answerSecurely() {
    mockPhone.callsToRefusal -= 1;
    const isRefused = mockPhone.callsToRefusal < 0 && mockPhone.callsToRefusal >= -mockPhone.refusals;
    if (mockPhone.isLocked || isRefused) throw new Error('User interaction is not allowed.');
  },
};

jest.mock('@react-native-async-storage/async-storage', () => {
  const change = (make: () => void) => mockPhone.changePlainly(make);
  const read = () => {
    mockPhone.answerPlainly();
    return mockPhone.plain;
  };
  return {
    getItem: async (key: string) => read().get(key) ?? null,
    multiGet: async (keys: string[]) => keys.map((key) => [key, read().get(key) ?? null]),
    getAllKeys: async () => [...read().keys()],
    setItem: async (key: string, value: string) => change(() => mockPhone.plain.set(key, value)),
    multiSet: async (pairs: [string, string][]) =>
      change(() => pairs.forEach(([key, value]) => mockPhone.plain.set(key, value))),
    removeItem: async (key: string) => change(() => mockPhone.plain.delete(key)),
    multiRemove: async (keys: string[]) => change(() => keys.forEach((key) => mockPhone.plain.delete(key))),
  };
});
jest.mock('expo-secure-store', () => {
  const change = (make: () => void) => mockPhone.change(make);
  return {
    getItemAsync: async (key: string) => {
      mockPhone.answerSecurely();
      if (key === mockPhone.unreadable.key) throw new Error(mockPhone.unreadable.why);
      return mockPhone.secure.get(key) ?? null;
    },
    AFTER_FIRST_UNLOCK: 'after the first unlock',
    setItemAsync: async (key: string, value: string, options: { keychainAccessible: unknown }) => {
      mockPhone.answerSecurely();
      change(() => {
        if (!mockPhone.secure.has(key)) mockPhone.readable.set(key, options.keychainAccessible);
        mockPhone.secure.set(key, value);
      });
      if (key === mockPhone.unreadable.key) mockPhone.unreadable.key = '';
    },
    deleteItemAsync: async (key: string) => {
      mockPhone.answerSecurely();
      change(() => mockPhone.secure.delete(key));
      if (key === mockPhone.unreadable.key) mockPhone.unreadable.key = '';
    },
  };
});

jest.mock('@/platform/appState', () => ({
  isInBackground: () => false,
  onAppStateChange: jest.fn(() => () => undefined),
}));

// Retry without delays, since these tests launch the app many times.
jest.mock('@/runtime/createBackoff', () => ({ createBackoff: () => () => 0 }));

const app = setUpSandboxApp();
// Some of these tests launch the app fifty times, so they need a long timeout.
jest.setTimeout(240_000);
afterEach(() => stopStartupRetries());

const stored = () => new Map([...mockPhone.plain, ...mockPhone.secure]);

/** Launches the app again with the stored data, without reloading its modules (see `coldStart`). */
async function restart() {
  stopStartupRetries();
  const kept = stored();
  Object.assign(mockPhone, { changesLeft: Infinity, callsToRefusal: Infinity, refusals: 1 });
  app.cutAfter(Infinity);
  for (const key of Object.values(StorageKeys)) {
    const value = kept.get(key);
    await (value === undefined ? removeItem(key) : setItem(key, value));
  }
  store.dispatch(customerLeft());
  store.dispatch(clearAuthState());
  await initializeApp();
  await runPendingStartupTasks();
}

const isSignedIn = () => store.getState().auth.loginStatus === 'LOGGED';

/**
 * Returns who is signed in, and checks that the tokens and the customer data match. Sends a request first, so that the
 * app notices an expired session.
 */
async function findShopper(): Promise<'customer' | 'guest'> {
  await OCAPI.get('product_search?q=dress&count=1').catch(() => undefined);
  const { customerID = '', personalInfo } = store.getState().userProfile;
  if (isSignedIn() && personalInfo?.email === 'tier1@example.com') {
    expect((await OCAPI.get(`customers/${customerID}`)).data.email).toBe('tier1@example.com');
    return 'customer';
  }
  await waitUntil(async () => (await getItem('auth_token_type')) === 'guest');
  expect([isSignedIn(), await getItem('profile'), await getItem('Exchange_AccessToken')]).toEqual([false, null, null]);
  return 'guest';
}

const expireTokens = () =>
  app.sandbox.world.customers.shopperSessions.forEach((session) => Object.assign(session, { expiresAt: 0 }));

const signIn = (email = 'tier1@example.com') => store.dispatch(emailSignIn({ email, password: 'Sandbox1!' }));
const renew = async () => {
  await commerceCloudRefresh();
  await refreshTokenSf().catch(() => undefined);
};
const leave = () => store.dispatch(signOut());
const toldOfState = jest.mocked(onAppStateChange).mock.calls.map(([listener]) => listener);
const leaveApp = () => toldOfState.forEach((tell) => tell('background'));

const STEPS = [
  { name: 'a sign-in', isCustomer: false, take: () => signIn() },
  { name: 'a token refresh', isCustomer: true, take: renew },
  { name: 'a sign-out', isCustomer: true, take: leave },
];

const TOKENS = ['SF_Authorization', 'SF_Authorization_Refresh', 'Exchange_AccessToken', 'Exchange_RefreshToken'];

async function begin(isCustomer: boolean) {
  Object.assign(mockPhone, { isFull: false, isLocked: false });
  await app.reset();
  app.sandbox.settings.replacesRefreshTokens = true;
  TOKENS.forEach((key) => mockPhone.plain.delete(key));
  await restart();
  if (isCustomer) await signIn();
  await app.settled();
  expect(isSignedIn()).toBe(isCustomer);
}

function endAfter(changes: number) {
  Object.assign(mockPhone, { changesLeft: changes, hasEnded: false });
  mockPhone.onEnd = () => {
    mockPhone.hasEnded = true;
    app.cutAfter(0);
  };
}

test.each(STEPS)('restores a complete session or none when the app is killed at any point of $name', async (step) => {
  let hasEnded = true;
  let shopper = '';
  for (let changes = 0; hasEnded; changes += 1) {
    await begin(step.isCustomer);
    endAfter(changes);
    await step.take();
    hasEnded = mockPhone.hasEnded;
    expireTokens();
    await restart();
    shopper = await findShopper();
    // After 0 changes, the app is killed before it stores the shop's new refresh token, and after 2 changes, before it
    // stores that of the identity provider. The old tokens work only once, so the session is lost.
    if (step.take === renew && changes !== 0 && changes !== 2) expect(shopper).toBe('customer');
  }
  expect(shopper).toBe(step.take === leave ? 'guest' : 'customer');
});

test.each(['scheme', 'paypal'])(
  'finds a paid order or restores the bag when the app is killed at any point of a payment (type: %s)',
  async (type) => {
    let hasEnded = true;
    for (let changes = 0; hasEnded; changes += 1) {
      await begin(true);
      await fillBag(app);
      endAfter(changes);
      const paymentMethod = { type, encryptedCardNumber: 'test_4111111111111111' };
      await store.dispatch(payWithComponent({ paymentMethod }));
      hasEnded = mockPhone.hasEnded;
      await restart();
      const [order] = standingOrders(app);
      // If the order was placed, its products stay in the bag only while the confirmation is open.
      const isBagFilled = !!store.getState().cartNew.basket.product_items?.length;
      if (order) expect(order.paid).toBe(order.total);
      expect(isBagFilled).toBe(!order || selectPlacedOrder(store.getState()) !== null);
      store.dispatch(clearOrderState());
    }
  },
);

test.each(STEPS)('completes $name when secure storage rejects any single call', async (step) => {
  let wasRefused = true;
  for (let calls = 0; wasRefused; calls += 1) {
    await begin(step.isCustomer);
    mockPhone.callsToRefusal = calls;
    await step.take();
    wasRefused = mockPhone.callsToRefusal < 0;
    await restart();
    expect(await findShopper()).toBe(step.take === leave ? 'guest' : 'customer');
  }
});

/** Launches the app with fresh modules, so that only data stored on the phone is left. */
async function coldStart(beforeCatchingUp = () => {}) {
  stopStartupRetries();
  const { Request, Response, Headers, fetch } = globalThis;
  let run = {} as { store: typeof store; start: typeof import('./startUp') };
  jest.isolateModules(() => {
    jest.requireActual('./wire');
    run = {
      store: jest.requireActual<typeof import('@/store')>('@/store').store,
      start: jest.requireActual<typeof import('./startUp')>('./startUp'),
    };
  });
  Object.assign(globalThis, { Request, Response, Headers, fetch });
  await run.start.initializeApp();
  beforeCatchingUp();
  await run.start.runPendingStartupTasks();
  run.start.stopStartupRetries();
  // Otherwise a late response could change the session of the next launch.
  await app.settled();
  return run.store.getState();
}

/** Converts the storage to that of the first app versions: no secure storage, one order record for all customers. */
function becomeFirstVersion() {
  for (const key of TOKENS) mockPhone.plain.set(key, mockPhone.secure.get(key)!);
  mockPhone.secure.clear();
  mockPhone.readable.clear();
  mockPhone.plain.delete('platform:installed');
  mockPhone.plain.set('orderInProgress', JSON.stringify(app.sandbox.world.orders.at(-1)?.number ?? 'null'));
}

test.each([0, 1, 2, 3, 4, 5, 6, Infinity])(
  'keeps the customer signed in if the update from the first version is interrupted (completed storage operations: %s)',
  async (count) => {
    await begin(true);
    becomeFirstVersion();
    endAfter(count);
    await coldStart();
    app.cutAfter(Infinity);
    Object.assign(mockPhone, { changesLeft: Infinity, callsToRefusal: count });
    const { auth, userProfile } = await coldStart();
    expect(auth.loginStatus).toBe('LOGGED');
    expect(userProfile.personalInfo?.email).toBe('tier1@example.com');
    expect([...mockPhone.secure.keys()].sort()).toEqual([...TOKENS, StorageKeys.SessionOwner].sort());
    expect(TOKENS.filter((key) => mockPhone.plain.get(key))).toEqual([]);
    // Push messages launch the app while the phone is locked.
    expect(TOKENS.map((key) => mockPhone.readable.get(key))).toEqual(TOKENS.map(() => 'after the first unlock'));
  },
);

test('cancels an unpaid order after an update from the first version, and restores the bag', async () => {
  await begin(true);
  const sku = await fillBag(app);
  await store.dispatch(payWithComponent({ paymentMethod: { type: 'paypal' } }));
  becomeFirstVersion();
  const { cartNew } = await coldStart();
  expect(app.sandbox.world.orders).toMatchObject([{ status: 'failed' }]);
  expect(cartNew.basket.product_items).toMatchObject([{ product_id: sku }]);
  expect(mockPhone.plain.has('orderInProgress')).toBe(false);
});

test("shows a customer's own prices after an update from the first version, and not the cached prices of guests", async () => {
  await begin(false);
  const { id } = app.sandbox.world.catalogue.products.find(({ offer }) => offer?.kind === 'member')!;
  const loadPrices = async () => (await OCAPI.get(`products/${id}?expand=prices`)).data.c_prices;
  const guestPrices = await loadPrices();
  await signIn();
  becomeFirstVersion();
  await restart();
  expect(await loadPrices()).not.toEqual(guestPrices);
});

test.each([
  {
    name: 'a permanently unreadable value',
    lose: () => (mockPhone.unreadable = { key: 'SF_Authorization', why: 'Unable to decode the provided data.' }),
  },
  { name: 'the restore of a backup without tokens', lose: () => mockPhone.secure.clear() },
  { name: 'the loss of the customer ID', lose: () => mockPhone.plain.delete('ocapi_customer_id') },
])('opens a guest session after $name, and the next sign-in works again', async ({ lose }) => {
  await begin(true);
  lose();
  expect((await coldStart()).auth.loginStatus).not.toBe('LOGGED');
  expect(mockPhone.plain.get('auth_token_type')).toBe('guest');
  await restart();
  await signIn();
  expect((await coldStart()).auth.loginStatus).toBe('LOGGED');
});

test('opens a guest session when a customer returns after months and all tokens have expired', async () => {
  await begin(true);
  expireTokens();
  app.sandbox.world.customers.shopperRefreshTokens.forEach((session) => Object.assign(session, { expiresAt: 0 }));
  await restart();
  expect(await findShopper()).toBe('guest');
  expect((await OCAPI.get('product_search?q=dress&count=1')).status).toBe(200);
});

test('allows a sign-in and an order when storage is full, and restores no incomplete session at the next launch', async () => {
  await begin(false);
  mockPhone.isFull = true;
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  await signIn();
  await fillBag(app);
  const outcome = await store.dispatch(
    payWithComponent({ paymentMethod: { type: 'scheme', encryptedCardNumber: 'test_4111111111111111' } }),
  );
  expect([isSignedIn(), outcome]).toEqual([true, { state: 'placed' }]);
  const { auth } = await coldStart();
  expect(auth.loginStatus).not.toBe('LOGGED');
  expect(mockPhone.secure.has('Exchange_AccessToken')).toBe(false);
});

const nextCustomer = () => app.sandbox.world.customers.list.find(({ email }) => email === 'tier2@example.com')!;

test("restores the latest customer when a full storage still contains the previous customer's data", async () => {
  await begin(true);
  mockPhone.isFull = true;
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  await leave();
  await signIn('tier2@example.com');
  const sku = await fillBag(app);
  const { id } = nextCustomer();

  app.cutAfter(0);
  const offline = await coldStart();
  expect(offline.auth.loginStatus).toBe('LOGGED');
  expect([offline.userProfile.customerID, offline.userProfile.personalInfo]).toEqual([id, undefined]);

  app.cutAfter(Infinity);
  const { auth, userProfile, cartNew } = await coldStart();
  expect(auth.loginStatus).toBe('LOGGED');
  expect(userProfile).toMatchObject({ customerID: id, personalInfo: { email: 'tier2@example.com' } });
  expect(cartNew.basket.product_items).toMatchObject([{ product_id: sku }]);
});

test('never restores the previous customer if storage is full and a sign-in or sign-out is interrupted', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  const found = new Set<string | undefined>();
  let hasEnded = true;
  for (let changes = 0; hasEnded; changes += 1) {
    await begin(true);
    mockPhone.isFull = true;
    await leave();
    endAfter(changes);
    await signIn('tier2@example.com');
    // Sign out offline. Online, the tokens would already be removed before the app clears its storage.
    app.cutAfter(0);
    await leave();
    hasEnded = mockPhone.hasEnded;
    mockPhone.changesLeft = Infinity;
    // Stay offline: otherwise the services would end a session with wrong tokens before the checks below detect it.
    const { auth, userProfile } = await coldStart();
    if (auth.loginStatus === 'LOGGED') {
      const { id } = nextCustomer();
      expect(userProfile.customerID).toBe(id);
      const session = app.sandbox.world.customers.shopperSessions.get(mockPhone.secure.get('SF_Authorization')!);
      expect(session?.customerId).toBe(id);
    }
    found.add(auth.loginStatus);
  }
  expect(found).toContain('LOGGED');
});

test('restores the latest customer if the app is killed while it retries failed storage writes', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  let hasEnded = true;
  for (let changes = 0; hasEnded; changes += 1) {
    await begin(true);
    mockPhone.isFull = true;
    await leave();
    await signIn('tier2@example.com');
    mockPhone.isFull = false;
    endAfter(changes);
    leaveApp();
    await new Promise((resolve) => setTimeout(resolve, 20));
    hasEnded = mockPhone.hasEnded;
    mockPhone.changesLeft = Infinity;
    app.cutAfter(0);
    const offline = await coldStart();
    expect(offline.userProfile.customerID).toBe(nextCustomer().id);
    expect(['tier2@example.com', undefined]).toContain(offline.userProfile.personalInfo?.email);
    app.cutAfter(Infinity);
    expect((await coldStart()).userProfile.personalInfo?.email).toBe('tier2@example.com');
  }
});

test('keeps the customer signed in after an update from the first version when storage is full', async () => {
  await begin(true);
  becomeFirstVersion();
  mockPhone.isFull = true;
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  for (let start = 0; start < 3; start += 1) {
    expireTokens();
    expect((await coldStart()).auth.loginStatus).toBe('LOGGED');
    expect(app.sentTo('oauth2/revoke')).toEqual([]);
  }
});

test('keeps the customer signed in if the first launch could not store the installation marker', async () => {
  await begin(true);
  mockPhone.plain.delete('platform:installed');
  expect((await coldStart()).auth.loginStatus).toBe('LOGGED');
});

test('restores the customer when the phone is unlocked after a push message has launched the app', async () => {
  await begin(true);
  mockPhone.isLocked = true;
  const { auth } = await coldStart(() => {
    mockPhone.isLocked = false;
  });
  expect(auth.loginStatus).toBe('LOGGED');
});

test.each([
  { lasts: 'for a moment', end: () => (mockPhone.unreadable.key = ''), who: 'LOGGED' },
  { lasts: 'permanently', end: () => jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000), who: 'LOGGED_OUT' },
])("at launch, the login status is $who when Android's keystore fails $lasts", async ({ end, who }) => {
  await begin(true);
  mockPhone.unreadable = { key: 'Exchange_AccessToken', why: "Could not decrypt the value for key 'x'." };
  const { auth } = await coldStart(end);
  jest.restoreAllMocks();
  expect(auth.loginStatus).toBe(who);
});

test("keeps a value when Android's keystore fails both before and after the app was in the background", async () => {
  const key = `${StorageKeys.OrderInProgress}other`;
  mockPhone.secure.set(key, '"1076"');
  mockPhone.unreadable = { key, why: "Could not decrypt the value for key 'x'." };
  await expect(getItem(key)).rejects.toThrow();
  leaveApp();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  await expect(getItem(key)).rejects.toThrow();
  jest.restoreAllMocks();
  mockPhone.unreadable.key = '';
  expect(await getItem(key)).toBe('"1076"');
  await removeItem(key);
});

test('when the app goes to the background, stores the renewed tokens that secure storage had rejected', async () => {
  await begin(true);
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  expireTokens();
  // Secure storage rejects each of the two tokens twice.
  Object.assign(mockPhone, { callsToRefusal: 0, refusals: 4 });
  await commerceCloudRefresh();
  expect(mockPhone.callsToRefusal).toBe(-4);
  leaveApp();
  await waitUntil(() => mockPhone.callsToRefusal === -6);
  expireTokens();
  await restart();
  expect(await findShopper()).toBe('customer');
});

test('restores the bag when storage is full and the app was closed during a payment at PayPal', async () => {
  await begin(true);
  const sku = await fillBag(app);
  mockPhone.isFull = true;
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  await store.dispatch(payWithComponent({ paymentMethod: { type: 'paypal' } }));
  const { cartNew } = await coldStart();
  expect(app.sandbox.world.orders).toMatchObject([{ status: 'failed' }]);
  expect(cartNew.basket.product_items).toMatchObject([{ product_id: sku }]);
});

test('continues the launch when the record of an open order cannot be read yet, and cancels the order later', async () => {
  await begin(true);
  await fillBag(app);
  await store.dispatch(payWithComponent({ paymentMethod: { type: 'paypal' } }));
  const key = StorageKeys.OrderInProgress + store.getState().userProfile.customerID;
  mockPhone.unreadable = { key, why: 'User interaction is not allowed.' };
  expect((await coldStart()).productBadges).not.toEqual([]);
  expect(standingOrders(app)).toHaveLength(1);
  mockPhone.unreadable.key = '';
  await coldStart();
  expect(standingOrders(app)).toEqual([]);
});
