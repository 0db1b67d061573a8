import { configureStore } from '@reduxjs/toolkit';

import { initializeAppFeatureFlags } from '@/config/remoteConfig';
import { setItem } from '@/platform/keyValueStore';
import type { AppThunk } from '@/store';

import { networkConnectionReducer, updateNetworkConnectionStatus } from '.';

jest.mock('@/config/remoteConfig', () => ({
  ...jest.requireActual('@/config/remoteConfig'),
  initializeAppConfig: jest.fn(async () => undefined),
  initializeAppFeatureFlags: jest.fn(async () => undefined),
  getFeatureFlags: jest.fn(async () => ({})),
}));

beforeAll(() => setItem('SF_Authorization', 'token'));

const loadFlags = jest.mocked(initializeAppFeatureFlags);

function setUp() {
  const store = configureStore({ reducer: { network: networkConnectionReducer } });
  return {
    report: (isConnected: boolean) => store.dispatch(updateNetworkConnectionStatus(isConnected) as AppThunk as never),
    isOnline: () => store.getState().network.hasNetworkConnection,
  };
}

const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

test('back online, the app counts as offline until its flags are fresh', async () => {
  const { report, isOnline } = setUp();
  let finish = () => {};
  loadFlags.mockImplementationOnce(() => new Promise<void>((resolve) => (finish = resolve)));
  report(false);
  report(true);
  await settle();
  expect(isOnline()).toBe(false);
  finish();
  await settle();
  expect(isOnline()).toBe(true);
});

test('a flag service that fails does not keep the app offline', async () => {
  const { report, isOnline } = setUp();
  loadFlags.mockRejectedValueOnce(new Error('503'));
  report(false);
  report(true);
  await settle();
  expect(isOnline()).toBe(true);
});

test('offline again while the flags load: the late end of the refresh changes nothing', async () => {
  const { report, isOnline } = setUp();
  let finish = () => {};
  loadFlags.mockImplementationOnce(() => new Promise<void>((resolve) => (finish = resolve)));
  report(true);
  await settle();
  report(false);
  finish();
  await settle();
  expect(isOnline()).toBe(false);
});
