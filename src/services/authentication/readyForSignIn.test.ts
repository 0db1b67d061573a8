import * as remoteConfig from '@/platform/remoteConfigService';

import { readyForSignIn } from './readyForSignIn';

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const never = () => new Promise<boolean>(() => undefined);
const fail = () => Promise.reject(new Error('Blocked'));

test.each([
  { trouble: 'never arrive, but the device has those of an earlier launch', stored: 'token', fetch: never, seconds: 0 },
  { trouble: "can't be fetched at the first launch", stored: '', fetch: fail, seconds: 0 },
  { trouble: 'never arrive at the first launch', stored: '', fetch: never, seconds: 5 },
])('a sign-in continues after $seconds seconds if the remote settings $trouble', async ({ stored, fetch, seconds }) => {
  const value = { asString: () => stored, asNumber: () => 0, asBoolean: () => false };
  jest.spyOn(remoteConfig, 'getValue').mockReturnValue(value);
  jest.spyOn(remoteConfig, 'fetchAndActivate').mockImplementation(fetch);
  const start = Date.now();
  const waited = readyForSignIn().then(() => Date.now() - start);
  await jest.runAllTimersAsync();
  expect(await waited).toBe(seconds * 1000);
});
