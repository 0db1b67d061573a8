import { configureStore } from '@reduxjs/toolkit';

import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { fetchStoresAvailabilityBOPIS } from '../checkout/pickup';
import { rootReducer } from '../rootReducer';
import { clearFindInStore, findStores } from './findInStore';

const mockDevice = { permission: 'granted', hasSignal: true, settingsOpened: 0 };
jest.mock('@/platform/location', () => ({
  locationPermission: async () => mockDevice.permission,
  requestLocationPermission: async () => mockDevice.permission,
  getCurrentPosition: async () => {
    if (mockDevice.permission !== 'granted' || !mockDevice.hasSignal) throw new Error('No position');
    return { latitude: 45.5, longitude: -73.57 };
  },
}));
jest.mock('@/platform/links', () => ({
  ...jest.requireActual<object>('@/platform/links'),
  openAppSettings: async () => void (mockDevice.settingsOpened += 1),
}));

const app = setUpSandboxApp();

const createStore = () =>
  configureStore({
    reducer: rootReducer,
    middleware: (standard) => standard({ immutableCheck: false, serializableCheck: false }),
  }) as unknown as typeof import('@/store').store;

const sku = '10204003000';

it('shows only the stores of the latest search, and none after a failed search', async () => {
  const store = createStore();
  const found = () => [...new Set(store.getState().findInStore.stores.map(({ city }) => city))];
  const find = (place?: string) => store.dispatch(findStores({ sku, place }));

  await Promise.all([find('Toronto'), find('Vancouver')]);
  expect(found()).toContain('Vancouver');
  expect(found()).not.toContain('Toronto');
  await find();
  expect(found()).toContain('Montréal');

  const late = find('Toronto');
  store.dispatch(clearFindInStore());
  await late;
  expect(found()).toEqual([]);

  await find('Toronto');
  app.sandbox.settings.down = ['gateway'];
  await find('Vancouver');
  expect(store.getState().findInStore).toMatchObject({ stores: [], status: 'ERROR' });
  expect(store.getState().app.toasts).toHaveLength(1);

  mockDevice.permission = 'denied';
  await find();
  expect(mockDevice.settingsOpened).toBe(1);
  expect(store.getState().app.toasts).toEqual([]);
  // The settings don't open if the customer closes the sheet during the search.
  const given = find();
  store.dispatch(clearFindInStore());
  await given;
  expect(mockDevice.settingsOpened).toBe(1);
});

it.each([
  ["a denied permission doesn't count as a failure", { permission: 'denied' }, false],
  ['an unreadable position counts as a failure', { permission: 'granted', hasSignal: false }, true],
])('in the search for pick-up stores, %s', async (_, device, hasSearchFailed) => {
  Object.assign(mockDevice, device);
  const store = createStore();
  await store.dispatch(fetchStoresAvailabilityBOPIS({}));
  expect(store.getState().cart.bopis).toMatchObject({ availableStores: [], hasSearchFailed });
});
