import { configureStore } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react-native';

import { localStorage } from '@/config/localStorage';
import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

import { customerLeft } from '../customerLeft';
import { StoreLocatorActions } from '../older';
import { rootReducer } from '../rootReducer';
import {
  changeCity,
  changeState,
  fetchStores,
  searchAround,
  selectAreStoresLoading,
  selectCity,
  selectIsNoStoreNear,
  selectState,
  showCityOf,
  validateStoreFinderLocation,
} from './storeLocator';

const MONTREAL = { latitude: 45.5, longitude: -73.57 };
const IQALUIT = { latitude: 63.75, longitude: -68.51 };

const mockDevice = { permission: 'granted', position: async () => MONTREAL, answer: async () => undefined as unknown };
jest.mock('@/platform/location', () => ({
  locationPermission: async () => mockDevice.permission,
  requestLocationPermission: async () => {
    await mockDevice.answer();
    return mockDevice.permission;
  },
  getCurrentPosition: () => mockDevice.position(),
}));

const app = setUpSandboxApp();

let store: typeof import('@/store').store;
beforeEach(() => {
  store = configureStore({
    reducer: rootReducer,
    middleware: (standard) => standard({ immutableCheck: false, serializableCheck: false }),
  }) as unknown as typeof store;
  mockDevice.permission = 'granted';
  mockDevice.position = async () => MONTREAL;
  mockDevice.answer = async () => undefined;
  app.sandbox.settings.down = [];
});

const finder = () => store.getState().storeLocator;
const open = () => store.dispatch(fetchStores());
const cities = () => [...new Set(finder().nearbyStores.map(({ city }) => city))];
const around = (place: typeof MONTREAL) => ({ ...place, latitudeDelta: 0.3, longitudeDelta: 0.3 });
const stateOf = (country: string, name: string) =>
  finder()
    .stores.find((one) => one.name === country)!
    .states.find((one) => one.name === name)!;

it('shows the stores around the device, then around the new centre of the map', async () => {
  // The stores must count as loading before the first request. Otherwise, the store finder would open with an error
  // message.
  expect(selectAreStoresLoading(store.getState())).toBe(true);
  await open();
  expect(finder()).toMatchObject({ storeLocatorScreen: 'StoreDetailScreen', manualSearchStoreLocator: false });
  expect(cities()).toEqual(['Montréal', 'Laval', 'Pointe-Claire']);
  expect(store.getState().profile).toMatchObject({ latitude: '45.5', longitude: '-73.57' });

  store.dispatch(searchAround(around({ latitude: 43.65, longitude: -79.38 })));
  expect(cities()).toEqual(['Toronto']);
  store.dispatch(searchAround(around(IQALUIT)));
  expect(cities()).toEqual([]);
  // Reopening the finder shows the stores around the device again.
  await open();
  expect(cities()).toContain('Montréal');
  expect(app.sentTo('findStores')).toHaveLength(1);
});

it('lists stores that lack a city, province, country or address', async () => {
  app.sandbox.settings.gaps = 2;
  await open();
  app.sandbox.settings.gaps = 0;
  const listed = finder().stores.flatMap(({ states }) =>
    states.flatMap((one) => one.cities.flatMap(({ stores }) => stores)),
  );
  expect(listed).toHaveLength(app.sandbox.world.stores.filter(({ brands }) => brands.includes('kestrine')).length);
  expect(cities()).toContain('Montréal');
});

it.each<[string, () => void]>([
  ['a denied position permission', () => (mockDevice.permission = 'denied')],
  ['an unreadable position', () => (mockDevice.position = () => Promise.reject(new Error('No signal')))],
  ['a gateway that is down', () => (app.sandbox.settings.down = ['gateway'])],
  [
    'a gateway that fails before the customer allows the position',
    () => {
      app.sandbox.settings.down = ['gateway'];
      mockDevice.answer = () => waitFor(() => expect(store.getState().app.toasts).toHaveLength(1));
    },
  ],
])('opens the list of provinces in case of %s', async (_, goWrong) => {
  goWrong();
  await open();
  expect(finder()).toMatchObject({ storeLocatorScreen: 'StateSelectorScreen', manualSearchStoreLocator: true });
  expect(selectAreStoresLoading(store.getState())).toBe(false);
  expect(selectIsNoStoreNear(store.getState())).toBe(false);
  expect(store.getState().app.toasts).toHaveLength(app.sandbox.settings.down.length);
});

it('uses the position after the customer has allowed it in the settings', async () => {
  mockDevice.permission = 'denied';
  await open();
  store.dispatch(selectState(stateOf('CA', 'ON')));
  await open();
  expect(cities()).toContain('Toronto');
  mockDevice.permission = 'granted';
  await open();
  expect(cities()).toContain('Montréal');
});

it('keeps the chosen city when the position arrives late', async () => {
  let arrive: (position: typeof MONTREAL) => void = () => undefined;
  mockDevice.position = () => new Promise((resolve) => (arrive = resolve));
  const opening = open();
  await waitUntil(() => finder().stores.length > 0);
  store.dispatch(selectState(stateOf('US', 'ME')));
  store.dispatch(selectCity(stateOf('US', 'ME').cities[0]!));
  await new Promise((resolve) => setTimeout(resolve, 5));
  arrive(MONTREAL);
  await opening;
  expect(finder()).toMatchObject({ position: MONTREAL, manualSearchStoreLocator: true });
  // There is also a Portland in Oregon, which must not be listed.
  expect(finder().nearbyStores).toMatchObject([{ city: 'Portland', state: 'ME' }]);
  store.dispatch(searchAround(around(MONTREAL)));
  expect(cities()).toEqual(['Portland']);

  store.dispatch(customerLeft());
  expect(finder().position).toBeNull();
});

it('reports that no store is near, and shows the city of a chosen store', async () => {
  mockDevice.position = async () => IQALUIT;
  await open();
  expect(selectIsNoStoreNear(store.getState())).toBe(true);
  const portland = stateOf('US', 'OR').cities[0]!.stores[0]!;
  store.dispatch(showCityOf(portland));
  // The customer calls the store, then returns to the app.
  jest
    .spyOn(NavigationService, 'getCurrentRoute')
    .mockReturnValue({ key: '', name: 'StoreFinderScreen', params: undefined });
  await store.dispatch(validateStoreFinderLocation());
  expect(finder()).toMatchObject({ selectedCountry: 'US', selectedState: 'OR', nearbyStores: [{ state: 'OR' }] });
  store.dispatch(changeCity());
  expect(finder()).toMatchObject({ storeLocatorScreen: 'CitySelectorScreen', nearbyStores: [{ city: 'Portland' }] });
});

it('reads the position again when the app returns to the store finder, and updates the stores only if they are shown', async () => {
  const front = jest.spyOn(NavigationService, 'getCurrentRoute');
  const comeBack = () => store.dispatch(validateStoreFinderLocation());
  await open();
  mockDevice.position = async () => ({ latitude: 43.65, longitude: -79.38 });

  front.mockReturnValue({ key: '', name: 'HomeScreen', params: undefined });
  await comeBack();
  expect(finder().permission).toBeNull();

  front.mockReturnValue({ key: '', name: 'StoreFinderScreen', params: undefined });
  store.dispatch(changeState());
  await comeBack();
  expect(finder().permission).toEqual({ enabled: true, enabledBy: 'StoreFinderButton' });
  expect(store.getState().storeLocator2.appStateChangedLocationPermission).toEqual(finder().permission);
  expect(cities()).toContain('Montréal');

  store.dispatch(selectCity(stateOf('CA', 'BC').cities[0]!));
  await comeBack();
  expect(cities()).toEqual(['Toronto']);
});

it('detects that no store is near after the customer has allowed location access in the settings', async () => {
  mockDevice.permission = 'denied';
  await open();
  store.dispatch(selectCity(stateOf('CA', 'BC').cities[0]!));
  const front = jest.spyOn(NavigationService, 'getCurrentRoute');
  front.mockReturnValue({ key: '', name: 'StoreFinderScreen', params: undefined });
  mockDevice.position = async () => IQALUIT;
  await store.dispatch(validateStoreFinderLocation());
  expect(selectIsNoStoreNear(store.getState())).toBe(true);
});

it('the store finder still works after the store locator actions in `store/older`', async () => {
  await open();
  store.dispatch(selectState(stateOf('CA', 'ON')));
  store.dispatch(StoreLocatorActions.requestStores());
  store.dispatch(StoreLocatorActions.clearSelectedCountry());
  store.dispatch(StoreLocatorActions.updateNearbyStores());
  expect(selectAreStoresLoading(store.getState())).toBe(false);
  store.dispatch(changeCity());
  expect(cities()).toContain('Toronto');
});

it('uses the stores saved on the device until the current list is loaded', async () => {
  app.sandbox.settings.down = ['gateway'];
  const copy = { stores: [{ name: 'CA', states: [] }], receivedAt: 1 };
  await localStorage.setItem('RECEIVE_STORE_LOCATOR_STORES', { storeLocator: copy });
  await open();
  expect(finder()).toMatchObject({ ...copy, storeLocatorScreen: 'StateSelectorScreen' });

  app.sandbox.settings.down = [];
  await open();
  const loaded = finder().stores;
  expect(loaded).toHaveLength(2);
  app.sandbox.settings.down = ['gateway'];
  await open();
  expect(finder().stores).toBe(loaded);
});
