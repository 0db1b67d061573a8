import '@/app/wire';

import { setUserAnalytics } from '@/analytics/customEvents';
import { analyticsGeolocationOptInStatusEvent } from '@/analytics/olderEvents';
import { setItem } from '@/platform/keyValueStore';
import * as push from '@/platform/push';
import { AuthorizationService } from '@/services/authentication/AuthorizationService';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import {
  checkPushPreference,
  checkSession,
  deleteAccount,
  emailSignIn,
  initiateLogoutFlow,
  signOut,
} from '../authentication/AuthenticationSlice';
import { fetchUserAddress } from './addresses';
import { loadUserFromStorage } from './identity';
import { fetchProfile, isQuickProfileComplete, selectMemberBarcode, updateLanguage } from './personalInfo';

const app = setUpSandboxApp();

const info = () => store.getState().userProfile.personalInfo;
const toasts = () => store.getState().app.toasts.map(({ text }) => text);
const customer = () => app.sandbox.world.customers.list.find(({ email }) => email === 'tier1@example.com')!;

beforeEach(async () => {
  await app.reset();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
});

test('loads profile changes made elsewhere, and keeps the known profile when the request fails', async () => {
  customer().firstName = 'Pia';
  await store.dispatch(fetchProfile());
  expect(info()).toMatchObject({ firstName: 'Pia', email: 'tier1@example.com', birthMonth: 3 });
  app.sandbox.settings.down = ['identity'];
  await store.dispatch(fetchProfile());
  expect(info()?.firstName).toBe('Pia');
});

test('shows the member’s own number as barcode, even before the feature flags have loaded', () => {
  expect(store.getState().featureFlags).toEqual({});
  expect(selectMemberBarcode(store.getState())).toBe(customer().membership.number);
});

test('loads all pages of the address book', async () => {
  const ids = Array.from({ length: 201 }, (_, position) => `address ${position}`);
  customer().addresses = ids.map((address_id) => ({ address_id, preferred: false }));
  await store.dispatch(fetchUserAddress());
  expect(store.getState().userProfile.addresses.map(({ address_id }) => address_id)).toEqual(ids);
});

test.each([
  [{}, true],
  [{ birthDay: 0 }, false],
  [{ birthMonth: '' }, false],
  [{ firstName: '  ' }, false],
  [{ postalCode: undefined }, false],
] as const)('with the changes %p, a short profile is complete: %s', (changes, isComplete) => {
  const personalInfo = { ...info()!, birthYear: 1990, birthMonth: 3, birthDay: 5, postalCode: 'H2X 1Y4', ...changes };
  const { userProfile } = store.getState();
  expect(isQuickProfileComplete({ userProfile: { ...userProfile, personalInfo } })).toBe(isComplete);
});

test('changes the language only if the identity provider accepts it, and ignores outdated profiles', async () => {
  app.sandbox.settings.down = ['identity'];
  await store.dispatch(updateLanguage('fr_CA'));
  expect(info()?.locale).toBe('en_CA');
  expect(toasts()).toEqual(['An error has occurred']);

  app.sandbox.settings.down = [];
  const earlier = await AuthorizationService.getUserInfo();
  let answer = (_: typeof earlier) => {};
  jest.spyOn(AuthorizationService, 'getUserInfo').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const reading = store.dispatch(fetchProfile());
  await store.dispatch(updateLanguage('fr_CA'));
  answer(earlier);
  await reading;
  expect(info()?.locale).toBe('fr_CA');
  expect(customer().locale).toBe('fr_CA');
});

test('tells the push service when a customer signs in or out', async () => {
  const receiver = () => app.sandbox.world.records.findLast(({ kind }) => kind === 'marketingPush')?.contactKey;
  await waitUntil(() => receiver() === customer().contactId);
  await store.dispatch(signOut());
  await waitUntil(() => receiver() === '');
});

test('events carry the id of the signed-in customer, also after a restart, and no id after the sign-out', async () => {
  const events = () => app.sandbox.world.records.filter(({ name }) => name === 'Onboarding');
  const memberId = (email: string) =>
    app.sandbox.world.customers.list.find((one) => one.email === email)!.membership.id;
  const report = () => analyticsGeolocationOptInStatusEvent();
  report();
  setUserAnalytics(null);
  await store.dispatch(loadUserFromStorage());
  report();
  await store.dispatch(signOut());
  report();
  await store.dispatch(emailSignIn({ email: 'tier2@example.com', password: 'Sandbox1!' }));
  report();
  await waitUntil(() => events().length === 4);

  const [first, second] = [memberId('tier1@example.com'), memberId('tier2@example.com')];
  expect(events().map(({ userId }) => userId)).toEqual([first, first, null, second]);
  expect(events()[2]!.params).toMatchObject({ userId: null, signedIn: 'false' });
});

test('signs the customer out when the identity provider requires a new sign-in', async () => {
  const record = await AuthorizationService.getUserInfo();
  jest
    .spyOn(AuthorizationService, 'getUserInfo')
    .mockResolvedValueOnce({ ...record, error: { logout_required: true } });
  await store.dispatch(fetchProfile());
  await waitUntil(() => store.getState().auth.loginStatus === 'LOGGED_OUT');
  expect(info()).toBeUndefined();
});

test('updates the CRM only when the push permission has changed', async () => {
  const countReports = () => app.sentTo('/sfid/customer').length;
  const before = countReports();
  await store.dispatch(checkPushPreference());
  expect(countReports()).toBe(before);
  const permission = jest.spyOn(push, 'hasNotificationPermission').mockResolvedValue(true);
  await store.dispatch(checkPushPreference());
  await store.dispatch(checkPushPreference());
  permission.mockRestore();
  expect(countReports()).toBe(before + 1);
  expect(customer().consents.KST.push).toBe(true);
});

test('deletes an account without a membership number', async () => {
  customer().membership.number = '';
  await store.dispatch(fetchProfile());
  expect(await store.dispatch(deleteAccount())).toBe(true);
  expect(customer().isDeleted).toBe(true);
  expect(app.sentTo('Anonymize_Customer')).toMatchObject([{ body: '{"inputs":[{"MembershipNumber":""}]}' }]);
});

test('stays signed in when deleting the account fails, and can delete it at the next attempt', async () => {
  app.sandbox.settings.down = ['identity'];
  expect(await store.dispatch(deleteAccount())).toBe(false);
  expect(store.getState().auth.loginStatus).toBe('LOGGED');
  const { id, isDeleted } = customer();
  expect(isDeleted).toBe(false);
  // The connection breaks after the shop has marked the customer as deleted.
  app.cutAfter(1);
  expect(await store.dispatch(deleteAccount())).toBe(false);
  expect(toasts().at(-1)).toMatch('not complete');
  app.cutAfter(Infinity);
  app.sandbox.settings.down = [];
  // The token may have expired while the customer was reading the warning.
  await setItem('SF_Authorization', 'expired');
  expect(await store.dispatch(deleteAccount())).toBe(true);
  const navigation = { navigate: jest.fn() };
  await store.dispatch(initiateLogoutFlow({ navigation }));
  expect(navigation.navigate).toHaveBeenCalledWith('HomeStack', { screen: 'HomeScreen' });
  expect(app.sandbox.world.customers.list.find((one) => one.id === id)).toMatchObject({ isDeleted: true });
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  expect(store.getState().auth.loginStatus).toBe('LOGGED_OUT');
});
