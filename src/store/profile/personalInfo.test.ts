import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

const { app, m } = setUpSandboxApp(() => {
  jest.requireActual('@/app/wire');
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    auth: jest.requireActual<typeof import('../authentication/AuthenticationSlice')>(
      '../authentication/AuthenticationSlice',
    ),
    push: jest.requireActual<typeof import('@/platform/marketingPush')>('@/platform/marketingPush'),
    service: jest.requireActual<typeof import('@/services/authentication/AuthorizationService')>(
      '@/services/authentication/AuthorizationService',
    ).AuthorizationService,
    analytics: {
      ...jest.requireActual<typeof import('@/analytics/customEvents')>('@/analytics/customEvents'),
      ...jest.requireActual<typeof import('@/analytics/olderEvents')>('@/analytics/olderEvents'),
    },
    ...jest.requireActual<typeof import('./identity')>('./identity'),
    ...jest.requireActual<typeof import('./personalInfo')>('./personalInfo'),
  };
});

const info = () => m.store.getState().userProfile.personalInfo;
const toasts = () => m.store.getState().app.toasts.map(({ text }) => text);
const customer = () => app.sandbox.world.customers.list.find(({ email }) => email === 'tier1@example.com')!;

beforeEach(async () => {
  await app.reset();
  await m.store.dispatch(m.auth.checkSession());
  await m.store.dispatch(m.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
});

test('what was changed elsewhere is read again; a failure leaves what is known', async () => {
  customer().firstName = 'Pia';
  await m.store.dispatch(m.fetchProfile());
  expect(info()).toMatchObject({ firstName: 'Pia', email: 'tier1@example.com', birthMonth: 3 });
  app.sandbox.settings.down = ['identity'];
  await m.store.dispatch(m.fetchProfile());
  expect(info()?.firstName).toBe('Pia');
});

test.each([
  [{}, true],
  [{ birthDay: 0 }, false],
  [{ birthMonth: '' }, false],
  [{ firstName: '  ' }, false],
  [{ postalCode: undefined }, false],
] as const)('a short profile with %j is complete: %s', (changes, isComplete) => {
  const personalInfo = { ...info()!, birthYear: 1990, birthMonth: 3, birthDay: 5, postalCode: 'H2X 1Y4', ...changes };
  const { userProfile } = m.store.getState();
  expect(m.selectIsQuickProfileComplete({ userProfile: { ...userProfile, personalInfo } })).toBe(isComplete);
});

test('the language changes when the provider has taken it, whatever is being read meanwhile', async () => {
  app.sandbox.settings.down = ['identity'];
  await m.store.dispatch(m.updateLanguage('fr_CA'));
  expect(info()?.locale).toBe('en_CA');
  expect(toasts()).toEqual(['An error has occurred']);

  app.sandbox.settings.down = [];
  const earlier = await m.service.getUserInfo();
  let answer = (_: typeof earlier) => {};
  jest.spyOn(m.service, 'getUserInfo').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const reading = m.store.dispatch(m.fetchProfile());
  await m.store.dispatch(m.updateLanguage('fr_CA'));
  answer(earlier);
  await reading;
  expect(info()?.locale).toBe('fr_CA');
  expect(customer().locale).toBe('fr_CA');
});

test('events tell which customer sends them, also after a start, and nothing of a former one', async () => {
  const events = () => app.sandbox.world.records.filter(({ name }) => name === 'Onboarding');
  const memberId = (email: string) =>
    app.sandbox.world.customers.list.find((one) => one.email === email)!.membership.id;
  const report = () => m.analytics.analyticsGeolocationOptInStatusEvent();
  report();
  m.analytics.setUserAnalytics(null);
  await m.store.dispatch(m.loadUserFromStorage());
  report();
  await m.store.dispatch(m.auth.signOut());
  report();
  await m.store.dispatch(m.auth.emailSignIn({ email: 'tier2@example.com', password: 'Sandbox1!' }));
  report();
  await waitUntil(() => events().length === 4);

  const [first, second] = [memberId('tier1@example.com'), memberId('tier2@example.com')];
  expect(events().map(({ userId }) => userId)).toEqual([first, first, null, second]);
  expect(events()[2]!.params).toMatchObject({ userId: null, signedIn: 'false' });
});

test('a customer whom the provider wants to sign in anew is signed out', async () => {
  const record = await m.service.getUserInfo();
  jest.spyOn(m.service, 'getUserInfo').mockResolvedValueOnce({ ...record, error: { logout_required: true } });
  await m.store.dispatch(m.fetchProfile());
  await waitUntil(() => m.store.getState().auth.loginStatus === 'LOGGED_OUT');
  expect(info()).toBeUndefined();
});

test('the CRM hears of push messages when the permission has changed, and only then', async () => {
  const told = () => app.sentTo('/sfid/customer').length;
  const before = told();
  await m.store.dispatch(m.auth.checkPushPreference());
  expect(told()).toBe(before);
  m.push.enablePush();
  await m.store.dispatch(m.auth.checkPushPreference());
  await m.store.dispatch(m.auth.checkPushPreference());
  expect(told()).toBe(before + 1);
  expect(customer().consents.KST.push).toBe(true);
});

test('an account is deleted by both services, or the customer stays signed in and can try again', async () => {
  app.sandbox.settings.down = ['identity'];
  expect(await m.store.dispatch(m.auth.deleteAccount())).toBe(false);
  expect(m.store.getState().auth.loginStatus).toBe('LOGGED');
  app.sandbox.settings.down = [];
  const { id } = customer();
  expect(await m.store.dispatch(m.auth.deleteAccount())).toBe(true);
  await m.store.dispatch(m.auth.initiateLogoutFlow());
  expect(app.sandbox.world.customers.list.find((one) => one.id === id)).toMatchObject({ isDeleted: true });
  await m.store.dispatch(m.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  expect(m.store.getState().auth.loginStatus).toBe('LOGGED_OUT');
});
