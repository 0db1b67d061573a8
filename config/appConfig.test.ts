import type { ExpoConfig } from 'expo/config';

const before = process.env;
afterEach(() => (process.env = before));

/** The app's configuration, as a build with these variables reads it. */
function configOf(variables: Record<string, string>): ExpoConfig {
  process.env = { NODE_ENV: 'test', ...variables };
  let config: ExpoConfig | undefined;
  jest.isolateModules(() => {
    config = jest.requireActual<{ default: ExpoConfig }>('../app.config').default;
  });
  return config!;
}

const addressesIn = ({ extra }: ExpoConfig) => {
  const settings = (extra as { settings: Record<string, string> }).settings;
  return Object.keys(settings).filter((name) => settings[name]?.startsWith('{sandbox}'));
};

test('a test build in the United States has an id, links and a way back from the sign-in of its own', () => {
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
  ['a word that the payment component takes for "test"', { ADYEN_ENVIRONMENT: 'live_us' }, '"live_us"'],
  ["the local shop beside a vendor's key", { FACEBOOK_APP_ID: '1', FACEBOOK_CLIENT_TOKEN: 'a' }, 'OCAPI_BASE_URL'],
])('a build with %s is refused', (_, variables, message) => {
  expect(() => configOf(variables)).toThrow(message);
});

test("a build with a vendor's key takes an address that is left empty", () => {
  const addresses = addressesIn(configOf({})).map((name) => [name, '']);
  const keys = { FACEBOOK_APP_ID: '1', FACEBOOK_CLIENT_TOKEN: 'a' };
  expect(configOf({ ...keys, ...Object.fromEntries(addresses) }).name).toBe('Kestrine');
});
