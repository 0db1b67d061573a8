import { vendorsOf } from '../../config/vendors';
import * as analytics from './analyticsService';
import * as attribution from './attribution';
import * as crashReports from './crashReports';
import * as performance from './performance';
import * as remoteConfig from './remoteConfigService';
import * as socialAds from './socialAds';

const mockCalls: unknown[][] = [];
const mockMetric = { start: jest.fn(), stop: jest.fn(), setHttpResponseCode: jest.fn() };
/** Firebase's remote settings on iPhones, as in `RNFBConfigHelper.m` and Firebase's `RCNConfigFetch.m`. */
const mockConfig = {
  fetchTimeMillis: 0,
  /** Ends the running fetch. */
  endFetch: undefined as ((failure?: Error) => void) | undefined,
  set settings(_settings: object) {
    mockConfig.endFetch?.(new Error('cancelled'));
  },
  /** Resolves at once if a fetch is already running. */
  async fetchAndActivate() {
    if (mockConfig.endFetch) return false;
    await new Promise<void>((resolve, reject) => {
      mockConfig.endFetch = (failure) => (failure ? reject(failure) : resolve());
    }).finally(() => (mockConfig.endFetch = undefined));
    mockConfig.fetchTimeMillis = Date.now();
    return true;
  },
};
const mockMetricOf = jest.fn(() => mockMetric);
const mockGetApp = jest.fn();
const mockFacebook = { initializeSDK: jest.fn(), setAdvertiserTrackingEnabled: jest.fn(async () => true) };
const mockAskToTrack = jest.fn<Promise<{ status: string }>, []>();
let mockComeToFront: (state: string) => void = () => undefined;

const mockValue = (text: string, source: string) => ({ asString: () => text, getSource: () => source });
const mockRemote: Record<string, ReturnType<typeof mockValue>> = { FF_REMOTE: mockValue('true', 'remote') };

jest.mock('expo-constants', () => {
  const vendors = { firebase: true, appsFlyer: true, facebook: true };
  return { __esModule: true, default: { expoConfig: { extra: { vendors } } } };
});
jest.mock('@react-native-firebase/app', () => ({ getApp: () => mockGetApp() as unknown }));
jest.mock('@react-native-firebase/analytics', () => ({
  getAnalytics: () => ({
    logEvent: async (...call: unknown[]) => {
      if (call[0] === 'refused') throw new Error('Refused');
      mockCalls.push(call);
    },
  }),
}));
jest.mock('@react-native-firebase/crashlytics', () => ({
  getCrashlytics: () => 'crashes',
  log: (...call: unknown[]) => mockCalls.push(call),
  recordError: (...call: unknown[]) => mockCalls.push(call),
}));
jest.mock('@react-native-firebase/perf', () => ({ getPerformance: () => 'performance', httpMetric: mockMetricOf }));
jest.mock('@react-native-firebase/remote-config', () => ({
  getRemoteConfig: () => mockConfig,
  activate: () => Promise.resolve(false),
  getValue: (_: unknown, key: string) => mockRemote[key] ?? mockValue('', 'static'),
  getAll: () => mockRemote,
  fetchAndActivate: (config: typeof mockConfig) => config.fetchAndActivate(),
}));
jest.mock('react-native-appsflyer', () => ({
  __esModule: true,
  default: {
    initSdk: () => Promise.reject(new Error('No network')),
    logEvent: (...call: unknown[]) => mockCalls.push(call),
  },
}));
jest.mock('react-native-fbsdk-next', () => ({
  AppEventsLogger: {
    logEvent: (...call: unknown[]) => mockCalls.push(call),
    logPurchase: (...call: unknown[]) => mockCalls.push(call),
  },
  Settings: mockFacebook,
}));
jest.mock('expo-tracking-transparency', () => ({ requestTrackingPermissionsAsync: () => mockAskToTrack() }));
jest.mock('./appState', () => ({
  onAppStateChange: (listener: typeof mockComeToFront) => {
    mockComeToFront = listener;
    return () => undefined;
  },
}));

const settled = () => new Promise(setImmediate);

beforeEach(() => {
  mockCalls.length = 0;
  mockAskToTrack.mockResolvedValue({ status: 'granted' });
});

test("a build includes a vendor if all of the vendor's keys are set, and fails if only some of them are set", () => {
  expect(vendorsOf({ APPS_FLYER_IOS_DEV_KEY: '', APPS_FLYER_ANDROID_DEV_KEY: '' })).toEqual({
    firebase: false,
    appsFlyer: false,
    facebook: false,
  });
  const facebook = { FACEBOOK_APP_ID: '1', FACEBOOK_CLIENT_TOKEN: 'token' };
  expect(vendorsOf(facebook)).toMatchObject({ facebook: true });
  expect(() => vendorsOf({ ...facebook, GOOGLE_SERVICES_JSON: './a.json' })).toThrow(
    'GOOGLE_SERVICE_INFO_PLIST is missing',
  );
});

test('sends events in the format that the services accept', async () => {
  await expect(analytics.logEvent('refused')).rejects.toThrow('Refused');
  void analytics.logEvent('Shipping address', { item_id: 'a', price: undefined, items: [{ item_id: 'b' }] });
  socialAds.logSocialEvent('Contact', { page: 'help', tags: ['x'] });
  await settled();
  expect(mockCalls).toEqual([
    ['Shipping_address', { item_id: 'a', items: [{ item_id: 'b' }] }],
    ['Contact', { page: 'help' }],
  ]);
  expect(mockFacebook.initializeSDK).toHaveBeenCalledTimes(1);
});

test('a crash report contains only the error, not the request that failed', () => {
  const failure = Object.assign(new Error('Refused'), { config: { headers: { Authorization: 'Bearer secret' } } });
  crashReports.recordError(failure);
  const [, reported] = mockCalls[0] as [string, Error];
  expect(reported).toMatchObject({ message: 'Refused', stack: failure.stack });
  expect(reported).not.toHaveProperty('config');
});

test('reports the address of a measured request without its query, and ignores errors of the library', () => {
  performance.startHttpMetric('https://shop.example/a%20b/{email}?email=a@b.co', 'get').finish(200);
  expect(mockMetricOf).toHaveBeenCalledWith('performance', 'https://shop.example/a%20b/%7Bemail%7D', 'GET');
  expect(mockMetric.setHttpResponseCode).toHaveBeenCalledWith(200);
  mockMetricOf.mockImplementationOnce(() => {
    throw new Error('Unknown method');
  });
  expect(() => performance.startHttpMetric('https://shop.example', 'get').finish()).not.toThrow();
});

test('uses stored remote settings while they are fresh', async () => {
  remoteConfig.setMinimumFetchInterval(1000);
  expect(await remoteConfig.activateStored()).toBe(false);
  mockConfig.fetchTimeMillis = Date.now() - 500;
  expect(await remoteConfig.activateStored()).toBe(true);
  mockConfig.fetchTimeMillis = Date.now() - 5000;
  expect(await remoteConfig.activateStored()).toBe(false);
});

test('fetches the remote settings again until they have arrived, without cancelling a running fetch', async () => {
  mockConfig.fetchTimeMillis = 0;
  jest.useFakeTimers();
  const first = expect(remoteConfig.fetchAndActivate()).rejects.toThrow('No answer came in time');
  await jest.advanceTimersByTimeAsync(10_000);
  await first;
  await expect(remoteConfig.fetchAndActivate()).rejects.toThrow('have not arrived');
  jest.useRealTimers();

  remoteConfig.setMinimumFetchInterval(1000);
  mockConfig.endFetch!();
  await settled();
  expect(mockConfig.fetchTimeMillis).toBeGreaterThan(0);
  expect(await remoteConfig.activateStored()).toBe(true);
});

test('remote settings override those of the build', () => {
  remoteConfig.setDefaults({ FF_REMOTE: 'false', FF_BUILD: 'true' });
  expect(remoteConfig.getValue('FF_REMOTE').asString()).toBe('true');
  expect(remoteConfig.getValue('FF_BUILD').asBoolean()).toBe(true);
  const all = Object.entries(remoteConfig.getAll()).map(([name, value]) => [name, value.asString()]);
  expect(Object.fromEntries(all)).toEqual({ FF_REMOTE: 'true', FF_BUILD: 'true' });
});

test('uses the settings of the build if the native side of Firebase is missing', () => {
  mockGetApp.mockImplementation(() => {
    throw new Error('No Firebase App');
  });
  jest.spyOn(console, 'warn').mockImplementation();
  jest.isolateModules(() => {
    const service = require('./remoteConfigService') as typeof remoteConfig;
    service.setDefaults({ FF_REMOTE: 'false' });
    expect(service.getValue('FF_REMOTE').asString()).toBe('false');
  });
});

test('a vendor that fails at launch does not stop the app', async () => {
  expect(() => attribution.startAttribution({ devKey: 'key' })).not.toThrow();
  await settled();
});

test.each(['granted', 'denied'])(
  'sends a purchase only after the customer has allowed tracking (answer to the prompt: %s)',
  async (status) => {
    mockAskToTrack.mockResolvedValueOnce({ status: 'undetermined' }).mockResolvedValue({ status });
    mockFacebook.initializeSDK.mockClear();
    mockFacebook.setAdvertiserTrackingEnabled.mockClear();
    await jest.isolateModulesAsync(async () => {
      const ads = require('./socialAds') as typeof socialAds;
      const { logAttributionEvent } = require('./attribution') as typeof attribution;
      ads.logSocialPurchase(20, 'CAD');
      void logAttributionEvent('af_purchase', { af_revenue: 20 });
      await settled();
      // iOS has shown no prompt, because another dialog was open.
      expect(mockCalls).toEqual([]);
      expect(mockFacebook.initializeSDK).not.toHaveBeenCalled();
      mockComeToFront('active');
      await settled();
    });
    const purchases = [
      [20, 'CAD', {}],
      ['af_purchase', { af_revenue: 20 }],
    ];
    expect(mockCalls).toEqual(status === 'granted' ? purchases : []);
    expect(mockFacebook.initializeSDK).toHaveBeenCalledTimes(status === 'granted' ? 1 : 0);
    expect(mockFacebook.setAdvertiserTrackingEnabled.mock.calls).toEqual(status === 'granted' ? [[true]] : []);
  },
);
