import type { ExpoConfig } from 'expo/config';

const before = process.env;
afterEach(() => (process.env = before));

/** Returns the app's configuration for a build with these environment variables. */
function configOf(variables: Record<string, string>): ExpoConfig {
  process.env = { NODE_ENV: 'test', ...variables };
  let config: ExpoConfig | undefined;
  jest.isolateModules(() => {
    config = jest.requireActual<{ default: ExpoConfig }>('../app.config').default;
  });
  return config!;
}

const VENDOR = { FACEBOOK_APP_ID: '1', FACEBOOK_CLIENT_TOKEN: 'a' };

const settingsOf = ({ extra }: ExpoConfig) => (extra as { settings: Record<string, string> }).settings;

test('a test build in the United States has its own id, links and sign-in redirect', () => {
  const config = configOf({
    BRAND: 'tovrin',
    COUNTRY: 'us',
    APP_ID: 'com.ostrell.tovrin.us.beta',
    SHORT_LINK_TOVRIN_US: 'https://us.tovrin.example',
    SHORT_LINK_TOVRIN_CA: 'https://ca.tovrin.example',
  });
  expect(config.ios?.associatedDomains).toContain('applinks:us.tovrin.example');
  expect(config.scheme).toContain('com.ostrell.tovrin.us.beta');
  expect(config.extra).toMatchObject({ settings: { SSO_REDIRECT_LINK: 'com.ostrell.tovrin.us.beta' } });
});

test.each([
  ['an id of another country', { COUNTRY: 'us', APP_ID: 'com.ostrell.kestrine.ca' }, 'COUNTRY "us"'],
  ['an American id of another company', { COUNTRY: 'us', APP_ID: 'com.example.kestrine.us' }, 'COUNTRY "us"'],
  ['a Canadian id that contains ".us"', { APP_ID: 'com.usual.kestrine.ca' }, 'COUNTRY "ca"'],
  ['an unknown payment environment', { ADYEN_ENVIRONMENT: 'live_us' }, '"live_us"'],
  ['a live key for test payments', { ADYEN_CLIENT_KEY: 'live_ABC' }, 'ADYEN_ENVIRONMENT is "test"'],
  ["a vendor's key and the local shop", VENDOR, 'OCAPI_BASE_URL'],
  ["a vendor's key but no payment key", VENDOR, 'ADYEN_CLIENT_KEY'],
])('rejects a build with %s', (_, variables, message) => {
  expect(() => configOf(variables)).toThrow(message);
});

test("accepts a vendor's key if no setting points to the local shop, even if a variable contains 'sandbox'", () => {
  const ofLocalShop = Object.entries(settingsOf(configOf({}))).filter(([, value]) => /sandbox/i.test(value));
  const empty = Object.fromEntries(ofLocalShop.map(([name]) => [name, '']));
  expect(configOf({ ...VENDOR, ...empty, USERNAME_SUFFIX: '.sandbox' }).name).toBe('Kestrine');
});
