import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

let mockIsConnected = true;
const mockHideSplash = jest.fn(async () => undefined);
jest.mock('@/platform/connectivity', () => ({
  getConnection: async () => ({ isConnected: mockIsConnected }),
  onConnectionChange: () => () => undefined,
}));
jest.mock('@/platform/splash', () => ({ hideSplash: () => mockHideSplash() }));

function loadApp() {
  jest.requireActual('./wire');
  return {
    ...jest.requireActual<typeof import('./startUp')>('./startUp'),
    ...jest.requireActual<typeof import('./foreground')>('./foreground'),
    ...jest.requireActual<typeof import('@/store/appConfig')>('@/store/appConfig'),
    ...jest.requireActual<typeof import('@/platform/keyValueStore')>('@/platform/keyValueStore'),
    ...jest.requireActual<typeof import('@/store/network')>('@/store/network'),
    ...jest.requireActual<typeof import('@/services/http/OCAPI')>('@/services/http/OCAPI'),
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    auth: jest.requireActual<typeof import('@/store/authentication/AuthenticationSlice')>(
      '@/store/authentication/AuthenticationSlice',
    ),
  };
}

const { app: sandbox, m: app } = setUpSandboxApp(loadApp);

beforeEach(async () => {
  mockIsConnected = true;
  await sandbox.reset();
  app.store.dispatch(app.auth.clearAuthState());
  app.store.dispatch(app.auth.setAppLaunchTokenLoaded(false));
  mockHideSplash.mockClear();
});

const auth = () => app.store.getState().auth;
const isOpen = () => auth().appLaunchTokenLoaded && mockHideSplash.mock.calls.length === 1;

async function signInAndRestart() {
  await app.initializeApp();
  await app.store.dispatch(app.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  expect(auth().loggedIn).toBe(true);
  app.store.dispatch(app.auth.clearAuthState());
  mockHideSplash.mockClear();
  sandbox.requests.length = 0;
}

test('a first start opens the shop for one guest', async () => {
  await app.initializeApp();
  expect(isOpen()).toBe(true);
  expect(await app.getItem('auth_token_type')).toBe('guest');
  expect(sandbox.sentTo('hint=guest')).toHaveLength(1);
  // The home screen asks them to sign in, however late it comes.
  expect(auth().showLoginModal).toBe(true);
  await waitUntil(() => sandbox.sentTo('check-for-update').length === 1);
});

test('without the flag service a customer stays signed in, and the app is still checked for updates', async () => {
  await signInAndRestart();
  await app.removeItem('featureFlags');
  sandbox.sandbox.settings.down = ['gateway'];
  await app.initializeApp();
  expect(isOpen()).toBe(true);
  expect(auth().loggedIn).toBe(true);
  await waitUntil(() => sandbox.sentTo('check-for-update').length === 1);
});

test('the app opens when nothing answers', async () => {
  sandbox.cutAfter(0);
  await app.initializeApp();
  expect(isOpen()).toBe(true);
});

test('offline, a customer of an earlier run is known and anybody else is nobody', async () => {
  mockIsConnected = false;
  await app.initializeApp();
  expect(isOpen()).toBe(true);
  expect(auth().loggedIn).toBe(false);
  expect(sandbox.requests).toEqual([]);

  mockIsConnected = true;
  await signInAndRestart();
  mockIsConnected = false;
  await app.initializeApp();
  expect(auth().loggedIn).toBe(true);
});

test('an app that started offline opens the shop once it is online', async () => {
  mockIsConnected = false;
  await app.initializeApp();
  app.store.dispatch(app.updateNetworkConnectionStatus(false));
  app.store.dispatch(app.updateNetworkConnectionStatus(true));
  await waitUntil(() => app.store.getState().network.hasNetworkConnection);
  expect((await app.OCAPI.get('product_search?q=dress&count=1')).status).toBe(200);
});

test('starts are counted, and the first one is dated', async () => {
  const config = () => app.store.getState().app.config;
  app.store.dispatch(app.appStarted());
  await waitUntil(() => config().appStartCount === 1 && config().firstAccessDate !== '');
  const firstDate = config().firstAccessDate;
  expect(firstDate).toMatch(/^\d\d\/\d\d\/\d{4}$/);
  app.store.dispatch(app.appStarted());
  await waitUntil(() => config().appStartCount === 2);
  expect(await app.getItem('NODELETE_appStartCount')).toBe('2');
  expect(await app.getItem('NODELETE_dateFirstAccess')).toBe(firstDate);
});

test.each([
  { age: 1800, isLive: true },
  { age: 1801, isLive: false },
])('back in the foreground, a push record of $age seconds is live: $isLive', async ({ age, isLive }) => {
  jest.spyOn(Date, 'now').mockReturnValue(2_000_000_900);
  const record = { timestamp: 2_000_000 - age, notificationId: 'n1', validity: true };
  await app.setItem('pushNotification', JSON.stringify(record));
  app.onAppState('active');
  await new Promise((resolve) => setTimeout(resolve, 30));
  jest.mocked(Date.now).mockRestore();
  expect(JSON.parse((await app.getItem('pushNotification')) ?? '')).toEqual(
    isLive ? record : { timestamp: null, notificationId: 'n1', validity: false },
  );
});

test('coming back in the middle of a sign-in is no new visit', async () => {
  const sessionId = () => app.store.getState().session.sessionId;
  const earlier = sessionId();
  const signIn = app.store.dispatch(app.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  app.onAppState('active');
  expect(sessionId()).toBe(earlier);
  await signIn;
  app.onAppState('background');
  expect(sessionId()).toBe(earlier);
  app.onAppState('active');
  expect(sessionId()).not.toBe(earlier);
});
