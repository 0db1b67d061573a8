import { format } from 'node:util';

import { setUpSandboxApp, waitUntil } from './testing/sandboxApp';

function loadApp() {
  jest.requireActual('@/app/wire');
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    auth: jest.requireActual<typeof import('@/store/authentication/AuthenticationSlice')>(
      '@/store/authentication/AuthenticationSlice',
    ),
    service: jest.requireActual<typeof import('./authentication/AuthorizationService')>(
      './authentication/AuthorizationService',
    ).AuthorizationService,
    content: jest.requireActual<typeof import('./content/content')>('./content/content'),
    graph: jest.requireActual<typeof import('./content/client')>('./content/client'),
    crm: jest.requireActual<typeof import('./crmCustomerService')>('./crmCustomerService'),
    flags: jest.requireActual<typeof import('./featureFlagService')>('./featureFlagService'),
    log: jest.requireActual<typeof import('@/runtime/LogService')>('@/runtime/LogService').LogService,
    clients: {
      shop: jest.requireActual<typeof import('./http/OCAPI')>('./http/OCAPI').OCAPI,
      identity: jest.requireActual<typeof import('./http/SF_IDP')>('./http/SF_IDP').SF_IDP,
      gateway: jest.requireActual<typeof import('./http/ApiGo')>('./http/ApiGo').ApiGo,
      plain: jest.requireActual<typeof import('./http/HttpService')>('./http/HttpService').HttpService,
    },
    config: jest.requireActual<typeof import('@/config/remoteConfig')>('@/config/remoteConfig'),
    social: jest.requireActual<typeof import('./authentication/socialSignIn')>('./authentication/socialSignIn'),
  };
}

const { app, m } = setUpSandboxApp(loadApp);
let written = '';

beforeAll(async () => {
  for (const method of ['log', 'info', 'warn', 'error', 'debug'] as const) {
    jest.spyOn(console, method).mockImplementation((...values) => {
      written += `${format(...values)}\n`;
    });
  }
  await m.config.initializeAppConfig();
  await m.graph.createBFFClient();
});

const CARD = '4111111111111111';
const PASSWORD = 'Sandbox1!';
const OTHER_PASSWORD = 'My-0ther-Secret';
const CUSTOMER = 'tier1@example.com';

async function failEverywhere() {
  const { dispatch } = m.store;
  for (const client of Object.values(m.clients)) {
    const url = client === m.clients.plain ? `${app.sandbox.url}/web/pay?card=${CARD}` : `pay?card=${CARD}`;
    const options = { headers: { Authorization: 'Bearer my-own-bearer' } };
    await client.post(url, { number: CARD, password: PASSWORD }, options).then(
      () => Promise.reject(new Error('This should have failed.')),
      (failure: unknown) => {
        m.log.error('Payment', 'failed', failure);
        m.log.info('Payment', 'failed', { failure });
        console.error(failure, JSON.stringify(failure));
      },
    );
  }
  await Promise.allSettled([
    m.service.signInAsGuest(),
    m.service.commerceCloudRefresh(),
    m.service.getUserInfo(),
    m.service.sfLogin(CUSTOMER, OTHER_PASSWORD),
    m.service.signIn(CUSTOMER, m.social.getAppInfo().EMAIL, 'user'),
    m.service.deleteAccount('1', '2'),
    m.service.checkUserRecord(CUSTOMER),
    m.service.forgotPassword(CUSTOMER),
    m.content.fetchHomeScreen(),
    m.crm.sendSubscriberKeyRequest({ Email: CUSTOMER }),
    m.flags.getAllFeatureFlags(),
    dispatch(m.auth.customSignUp({ email: 'new@example.com', password: OTHER_PASSWORD, emailSubscribe: true })),
    dispatch(m.auth.updateUserContactProfile({ FirstName: 'Ada' })),
  ]);
  await dispatch(m.auth.emailSignIn({ email: CUSTOMER, password: OTHER_PASSWORD }));
}

/** Tokens, codes and passwords that went over the network, in every form they had there. */
function secretsSent(): string[] {
  const found = new Set([PASSWORD, OTHER_PASSWORD, CARD, 'my-own-bearer', m.social.getAppInfo().EMAIL]);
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

test('no failure takes a token, a password, a card or a body into the log or a crash report', async () => {
  await m.store.dispatch(m.auth.emailSignIn({ email: CUSTOMER, password: PASSWORD }));
  expect(m.store.getState().auth.loginStatus).toBe('LOGGED');

  // Every service refuses, then none can be reached.
  app.sandbox.settings.down = ['shop', 'identity', 'login', 'gateway', 'content', 'web'];
  await failEverywhere();
  await waitUntil(() => !m.store.getState().auth.isLoading);
  app.cutAfter(0);
  await failEverywhere();

  const { records } = app.sandbox.world;
  await waitUntil(() => records.filter(({ kind }) => kind === 'crash').length > 20);
  const everything = written + JSON.stringify(records) + JSON.stringify(m.store.getState());
  expect(everything).toContain('status code 503');
  expect(everything).toContain('Network Error');

  const secrets = secretsSent();
  expect(secrets.length).toBeGreaterThan(10);
  expect(secrets.filter((secret) => everything.includes(secret))).toEqual([]);

  // Customers' e-mail addresses stand in the paths of some requests. The store and the push service may know them.
  const reported = written + JSON.stringify(records.filter(({ kind }) => ['crash', 'performance'].includes(kind)));
  expect(reported).toContain('getUserProfileInfo/{email}');
  expect(reported.match(/tier1(?:@|%40)\S{0,40}/gi)).toBeNull();
});
