import { setUpSandboxApp } from '@/services/testing/sandboxApp';

function loadApp() {
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    session: jest.requireActual<typeof import('.')>('.'),
    navigation:
      jest.requireActual<typeof import('@/routing/NavigationService')>('@/routing/NavigationService').NavigationService,
    storage: jest.requireActual<typeof import('@/platform/keyValueStore')>('@/platform/keyValueStore'),
  };
}

const { app, m } = setUpSandboxApp(loadApp);
let navigate: jest.SpyInstance;
let goBack: jest.SpyInstance;

beforeAll(() => {
  navigate = jest.spyOn(m.navigation, 'navigate');
  goBack = jest.spyOn(m.navigation, 'goBack');
});
beforeEach(() => jest.clearAllMocks());

test.each([
  { isClosed: true, route: 'HomeScreen', opened: 1, left: 0 },
  { isClosed: false, route: 'MaintenanceModal', opened: 0, left: 1 },
  { isClosed: false, route: 'HomeScreen', opened: 0, left: 0 },
] as const)('maintenance $isClosed, seen from $route', async ({ isClosed, route, opened, left }) => {
  jest.spyOn(m.navigation, 'getCurrentRoute').mockReturnValue({ key: route, name: route, params: undefined });
  m.store.dispatch({ type: 'FeatureFlags/Received', payload: { FF_MAINTENANCE: isClosed } });
  expect(await m.store.dispatch(m.session.checkForMaintenance())).toBe(isClosed);
  expect(navigate).toHaveBeenCalledTimes(opened);
  expect(goBack).toHaveBeenCalledTimes(left);
});

test('a start that is quicker than the first screen still ends on the maintenance screen', async () => {
  const { current: ready } = m.navigation.deferredNavigationReady();
  m.store.dispatch({ type: 'FeatureFlags/Received', payload: { FF_MAINTENANCE: true } });
  const check = m.store.dispatch(m.session.checkForMaintenance());
  await Promise.resolve();
  expect(navigate).not.toHaveBeenCalled();
  ready?.resolve(true);
  await check;
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'MaintenanceModal' });
});

test('an outdated app is sent to the update screen', async () => {
  await m.store.dispatch(m.session.checkForUpdate());
  expect(navigate).not.toHaveBeenCalled();
  app.sandbox.settings.forceUpdate = true;
  await m.store.dispatch(m.session.checkForUpdate());
  expect(navigate).toHaveBeenCalledWith('ModalsStack', { screen: 'ForceUpdateModal' });
});

test.each([
  ['user7', ['NODELETE_notice', 'reviews of user7']],
  [undefined, ['NODELETE_notice']],
])('clearing the session of %s keeps what must never come back', async (userId, kept) => {
  await m.storage.multiSet([
    ...(userId ? [['UID', userId] as const] : []),
    ['SF_Authorization', 'token'],
    ['NODELETE_notice', 'shown'],
    ['reviews of user7', '[]'],
  ]);
  await m.session.wipeSession();
  expect((await m.storage.getAllKeys()).sort()).toEqual(kept);
});
