import { getAllKeys, multiSet } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { checkForMaintenance, checkForUpdate, wipeSession } from '.';

const app = setUpSandboxApp();
let navigate: jest.SpyInstance;
let goBack: jest.SpyInstance;

beforeAll(() => {
  navigate = jest.spyOn(NavigationService, 'navigate');
  goBack = jest.spyOn(NavigationService, 'goBack');
});
beforeEach(() => jest.clearAllMocks());

test.each([
  { isClosed: true, route: 'HomeScreen', opened: 1, left: 0 },
  { isClosed: false, route: 'MaintenanceModal', opened: 0, left: 1 },
  { isClosed: false, route: 'HomeScreen', opened: 0, left: 0 },
] as const)(
  'opens the maintenance screen while the shop is closed, and closes it afterwards (closed: $isClosed, screen: $route)',
  async ({ isClosed, route, opened, left }) => {
    jest.spyOn(NavigationService, 'getCurrentRoute').mockReturnValue({ key: route, name: route, params: undefined });
    store.dispatch({ type: 'FeatureFlags/Received', payload: { FF_MAINTENANCE: isClosed } });
    expect(await store.dispatch(checkForMaintenance())).toBe(isClosed);
    expect(navigate).toHaveBeenCalledTimes(opened);
    expect(goBack).toHaveBeenCalledTimes(left);
  },
);

test('opens the maintenance screen only after the navigation is ready', async () => {
  const { current: ready } = NavigationService.deferredNavigationReady();
  store.dispatch({ type: 'FeatureFlags/Received', payload: { FF_MAINTENANCE: true } });
  const check = store.dispatch(checkForMaintenance());
  await Promise.resolve();
  expect(navigate).not.toHaveBeenCalled();
  ready?.resolve(true);
  await check;
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'MaintenanceModal' });
});

test('opens the update screen if this app version is no longer supported', async () => {
  await store.dispatch(checkForUpdate());
  expect(navigate).not.toHaveBeenCalled();
  app.sandbox.settings.forceUpdate = true;
  await store.dispatch(checkForUpdate());
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'ForceUpdateModal' });
});

test.each([
  ['user7', ['NODELETE_notice', 'featureFlags', 'reviews of user7']],
  [undefined, ['NODELETE_notice', 'featureFlags']],
])('clearing the session with the stored user id %s keeps only the keys %j', async (userId, kept) => {
  await multiSet([
    ...(userId ? [['UID', userId] as const] : []),
    ['SF_Authorization', 'token'],
    ['NODELETE_notice', 'shown'],
    ['featureFlags', '{}'],
    ['reviews of user7', '[]'],
  ]);
  await wipeSession();
  expect((await getAllKeys()).sort()).toEqual(kept);
});
