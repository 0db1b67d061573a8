import '@/app/wire';

import { format } from 'node:util';

import { initializeAppConfig } from '@/config/remoteConfig';
import { LogService } from '@/runtime/LogService';
import { store } from '@/store';
import { customSignUp, emailSignIn, updateUserContactProfile } from '@/store/authentication/AuthenticationSlice';

import { AuthorizationService } from './authentication/AuthorizationService';
import { getAppInfo } from './authentication/socialSignIn';
import { createBFFClient } from './content/client';
import { fetchHomeScreen } from './content/content';
import { sendSubscriberKeyRequest } from './crmCustomerService';
import { getAllFeatureFlags } from './featureFlagService';
import { ApiGo } from './http/ApiGo';
import { HttpService } from './http/HttpService';
import { OCAPI } from './http/OCAPI';
import { SF_IDP } from './http/SF_IDP';
import { setUpSandboxApp, waitUntil } from './testing/sandboxApp';

const app = setUpSandboxApp();
const clients = {
  shop: OCAPI,
  identity: SF_IDP,
  gateway: ApiGo,
  plain: HttpService,
};
let written = '';

beforeAll(async () => {
  for (const method of ['log', 'info', 'warn', 'error', 'debug'] as const) {
    jest.spyOn(console, method).mockImplementation((...values) => {
      written += `${format(...values)}\n`;
    });
  }
  await initializeAppConfig();
  await createBFFClient();
});

const CARD = '4111111111111111';
const PASSWORD = 'Sandbox1!';
const OTHER_PASSWORD = 'My-0ther-Secret';
const CUSTOMER = 'tier1@example.com';

async function failEverywhere() {
  const { dispatch } = store;
  for (const client of Object.values(clients)) {
    const url = client === clients.plain ? `${app.sandbox.url}/web/pay?card=${CARD}` : `pay?card=${CARD}`;
    const options = { headers: { Authorization: 'Bearer my-own-bearer' } };
    await client.post(url, { number: CARD, password: PASSWORD }, options).then(
      () => Promise.reject(new Error('This should have failed.')),
      (failure: unknown) => {
        LogService.error('Payment', 'failed', failure);
        LogService.info('Payment', 'failed', { failure });
        console.error(failure, JSON.stringify(failure));
      },
    );
  }
  await Promise.allSettled([
    AuthorizationService.signInAsGuest(),
    AuthorizationService.commerceCloudRefresh(),
    AuthorizationService.getUserInfo(),
    AuthorizationService.sfLogin(CUSTOMER, OTHER_PASSWORD),
    AuthorizationService.signIn(CUSTOMER, getAppInfo().EMAIL, 'user'),
    AuthorizationService.deleteAccount('1', '2'),
    AuthorizationService.checkUserRecord(CUSTOMER),
    AuthorizationService.forgotPassword(CUSTOMER),
    fetchHomeScreen(),
    sendSubscriberKeyRequest({ Email: CUSTOMER }),
    getAllFeatureFlags(),
    dispatch(customSignUp({ email: 'new@example.com', password: OTHER_PASSWORD, emailSubscribe: true })),
    dispatch(updateUserContactProfile({ FirstName: 'Ada' })),
  ]);
  await dispatch(emailSignIn({ email: CUSTOMER, password: OTHER_PASSWORD }));
}

/** Returns all tokens, codes and passwords that the app has sent, including encoded ones. */
function secretsSent(): string[] {
  const found = new Set([PASSWORD, OTHER_PASSWORD, CARD, 'my-own-bearer', getAppInfo().EMAIL]);
  for (const { headers, path, body } of app.requests) {
    const [scheme, credentials] = headers.authorization?.split(' ') ?? [];
    if (credentials) found.add(credentials);
    if (scheme === 'Basic') found.add(atob(credentials!).split(':').slice(1).join(':'));
    for (const text of [path.split('?')[1], body.startsWith('{') ? '' : body]) {
      for (const [name, value] of new URLSearchParams(text)) {
        if (/^(token|refresh_token|code|code_verifier|code_challenge)$/.test(name) && value) found.add(value);
      }
    }
  }
  return [...found];
}

test('failed requests write no token, password, card number or body into logs and crash reports', async () => {
  await store.dispatch(emailSignIn({ email: CUSTOMER, password: PASSWORD }));
  expect(store.getState().auth.loginStatus).toBe('LOGGED');

  // First, every service answers with an error. Then the network is disconnected.
  app.sandbox.settings.down = ['shop', 'identity', 'login', 'gateway', 'content', 'web'];
  await failEverywhere();
  await waitUntil(() => !store.getState().auth.isLoading);
  app.cutAfter(0);
  await failEverywhere();

  const { records } = app.sandbox.world;
  await waitUntil(() => records.filter(({ kind }) => kind === 'crash').length > 20);
  const everything = written + JSON.stringify(records) + JSON.stringify(store.getState());
  expect(everything).toContain('status code 503');
  expect(everything).toContain('Network Error');

  const secrets = secretsSent();
  expect(secrets.length).toBeGreaterThan(10);
  expect(secrets.filter((secret) => everything.includes(secret))).toEqual([]);

  // Some request paths contain the customer's e-mail address. It may appear in the Redux store and at the push service,
  // but not in logs and crash reports.
  const reported = written + JSON.stringify(records.filter(({ kind }) => ['crash', 'performance'].includes(kind)));
  expect(reported).toContain('getUserProfileInfo/{email}');
  expect(reported.match(/tier1(?:@|%40)\S{0,40}/gi)).toBeNull();
});
