import { isFeatureActive } from '@/config/featureFlags';
import { connectRemoteConfig, initializeAppConfig, initializeAppFeatureFlags } from '@/config/remoteConfig';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { getAllFeatureFlags } from '@/services/featureFlagService';
import { store } from '@/store';

import { featureFlagReceive, fetchFeatureFlags } from '.';

/**
 * Mocked result of `Date.now`. The app saves the flag list with the real time from `new Date()`. `NOW` must be later,
 * because a list from the future counts as expired.
 */
const NOW = Date.now() + 60_000;
const FOUR_HOURS = 14_400_000;

const gateway = { flags: {} as Record<string, string>, isDown: false, requests: 0 };

beforeEach(async () => {
  Object.assign(gateway, { flags: { FF_CHATBOT: 'true' }, isDown: false, requests: 0 });
  connectRemoteConfig({
    fetchFlagList: async () => {
      gateway.requests += 1;
      if (gateway.isDown) throw new Error('gateway down');
      return gateway.flags;
    },
    reportMissingValue: () => undefined,
  });
  await removeItem('featureFlags');
  jest.spyOn(Date, 'now').mockReturnValue(NOW);
  jest.spyOn(console, 'log').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

const cached = (age: number) =>
  JSON.stringify({ flags: { FF_CHATBOT: 'false' }, lastUpdated: new Date(NOW - age).toISOString() });

it.each([
  ['exactly four hours old', cached(FOUR_HOURS), 0],
  ['older than four hours', cached(FOUR_HOURS + 1), 1],
  ['without a list', JSON.stringify({ flags: null, lastUpdated: new Date(NOW).toISOString() }), 1],
  ['without a readable time', JSON.stringify({ flags: {}, lastUpdated: 'soon' }), 1],
  ['cut off', '{"flags":{"FF_', 1],
])('requests the flags only if the cached list is too old or unreadable: %s', async (_state, record, requests) => {
  await setItem('featureFlags', record);
  await initializeAppFeatureFlags();
  await initializeAppFeatureFlags();
  expect(gateway.requests).toBe(requests);
  if (requests) expect(JSON.parse((await getItem('featureFlags')) ?? '')).toMatchObject({ flags: gateway.flags });
});

it('stores only flags that the gateway lists, but remote settings override their values', async () => {
  gateway.flags = { FF_SHOP_STORIES: 'true', FF_CHATBOT: 'true', FF_HEART_COUNT: 'false', FF_LOYALTY_V2: 'false' };
  const remote = { FF_SHOP_STORIES: 'false', FF_NOT_LISTED: 'true' };
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(JSON.stringify(remote)));

  await initializeAppConfig();
  await initializeAppFeatureFlags();
  await store.dispatch(fetchFeatureFlags());
  const { featureFlags } = store.getState();
  expect(featureFlags).toMatchObject({
    FF_SHOP_STORIES: false,
    FF_CHATBOT: true,
    FF_HEART_COUNT: false,
    FF_LOYALTY_V2: true,
    FF_GOOGLE_LOGIN: true,
    FF_GOOGLE_LOGIN_ANDROID: true,
  });
  expect(featureFlags).not.toHaveProperty('FF_NOT_LISTED');

  // A failed request changes nothing.
  const before = store.getState().featureFlags;
  await removeItem('featureFlags');
  gateway.isDown = true;
  await store.dispatch(fetchFeatureFlags());
  expect(store.getState().featureFlags).toEqual(before);
  await expect(initializeAppFeatureFlags()).rejects.toThrow('gateway down');
});

it.each<[string, () => Response]>([
  ['an error page', () => new Response('<!DOCTYPE html><title>Error</title>')],
  ['an empty body', () => new Response(null, { status: 204 })],
  ["the gateway's own error", () => Response.json({ status: 'ERROR' })],
])('keeps the old flags, even expired ones, if the successful response contains %s', async (_what, respond) => {
  connectRemoteConfig({ fetchFlagList: getAllFeatureFlags, reportMissingValue: () => undefined });
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => respond());
  const old = cached(FOUR_HOURS + 1);
  await setItem('featureFlags', old);
  store.dispatch(featureFlagReceive({ FF_CHATBOT: true }));
  await expect(initializeAppFeatureFlags()).rejects.toThrow('The response');
  await store.dispatch(fetchFeatureFlags());
  expect(store.getState().featureFlags.FF_CHATBOT).toBe(false);
  expect(await getItem('featureFlags')).toBe(old);
});

it('a flag for one platform can switch a feature on, but not off if the feature is on for all platforms', () => {
  expect(isFeatureActive({ FF_X_IOS: true }, 'FF_X')).toBe(true);
  expect(isFeatureActive({ FF_X_IOS: false, FF_X: true }, 'FF_X')).toBe(true);
  expect(isFeatureActive({ FF_X_ANDROID: true }, 'FF_X')).toBe(false);
});

it('requests the flags at every start during maintenance, and keeps the old flags if the gateway fails', async () => {
  const load = async () => {
    await initializeAppFeatureFlags().catch(() => undefined);
    await store.dispatch(fetchFeatureFlags());
    return store.getState().featureFlags.FF_MAINTENANCE;
  };
  gateway.flags = { FF_MAINTENANCE: 'true' };
  expect(await load()).toBe(true);
  gateway.isDown = true;
  expect(await load()).toBe(true);
  Object.assign(gateway, { flags: { FF_MAINTENANCE: 'false' }, isDown: false });
  expect(await load()).toBe(false);
});
