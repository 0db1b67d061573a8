import { pressOnPaymentPage, setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { customerLeft } from '@/store/customerLeft';

let mockLaunchUrl: string | null = null;
jest.mock('@/platform/links', () => ({
  ...jest.requireActual('@/platform/links'),
  getLaunchUrl: async () => mockLaunchUrl,
}));

/** Loads the app's modules. Each simulated launch needs its own copies. */
function loadApp() {
  jest.requireActual('./wire');
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    auth: jest.requireActual<typeof import('@/store/authentication/AuthenticationSlice')>(
      '@/store/authentication/AuthenticationSlice',
    ),
    cart: jest.requireActual<typeof import('@/store/cart')>('@/store/cart'),
    checkout: jest.requireActual<typeof import('@/store/checkout')>('@/store/checkout'),
    storage: jest.requireActual<typeof import('@/platform/keyValueStore')>('@/platform/keyValueStore'),
    config: jest.requireActual<typeof import('@/config/remoteConfig')>('@/config/remoteConfig'),
    start: jest.requireActual<typeof import('./startUp')>('./startUp'),
    links: jest.requireActual<typeof import('./openedLinks')>('./openedLinks'),
    navigation:
      jest.requireActual<typeof import('@/routing/NavigationService')>('@/routing/NavigationService').NavigationService,
  };
}

const app = setUpSandboxApp();
let m = loadApp();
const state = () => m.store.getState();

/** Makes the next matching request fail. With `isHandled`, the shop processes the request, but the response is lost. */
let lost: { request: RegExp; isHandled?: boolean } | undefined;
/** Runs `work` before the response to the next matching request arrives, for example a change by another window. */
let meanwhile: { request: RegExp; work: () => Promise<unknown> } | undefined;
beforeAll(() => {
  const network = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const request = new Request(input, init);
    const asked = `${request.method} ${new URL(request.url).pathname}`;
    if (meanwhile?.request.test(asked)) {
      const answer = await network(request);
      await meanwhile.work();
      meanwhile = undefined;
      return answer;
    }
    const found = lost?.request.test(asked) ? lost : undefined;
    if (!found) return network(request);
    lost = undefined;
    if (found.isHandled) await network(request);
    throw new TypeError('fetch failed');
  };
});

async function fillBag() {
  lost = undefined;
  await app.reset();
  await m.storage.multiRemove(await m.storage.getAllKeys());
  await m.config.initializeAppConfig();
  await m.store.dispatch(m.auth.checkSession());
  await m.store.dispatch(m.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  const { products } = app.sandbox.world.catalogue;
  const { sku } = products.flatMap(({ variants }) => variants).find(({ stock }) => stock > 5)!;
  await m.store.dispatch(m.cart.addProductToCart({ productId: sku }));
  const address = { firstName: 'Ann', lastName: 'Lee', addressOne: '1 King St', city: 'Toronto', state: 'ON' };
  await m.store.dispatch(m.checkout.handleSetShippingAddress({ ...address, country: 'CA', zipcode: 'M5H 1A1' }));
  await m.store.dispatch(m.checkout.handleValidateShippingScreen());
}

/** Starts a payment and returns the address of its payment page. */
async function leaveFor(type: 'klarna_account' | 'paypal') {
  const outcome = await m.store.dispatch(m.checkout.payWithComponent({ paymentMethod: { type } }));
  if (outcome.state !== 'redirect') throw new Error('There is no payment page.');
  return outcome.action.url!;
}

/** Launches the app again on the same device. If `link` isn't null, the link opens the app. */
async function startBy(link: string | null, isDrawn = () => true) {
  mockLaunchUrl = link;
  const stored = await m.storage.multiGet(await m.storage.getAllKeys());
  // Keep the previous launch from sending more requests.
  m.store.dispatch(customerLeft());
  const { Request, Response, Headers, fetch } = globalThis;
  jest.isolateModules(() => {
    m = loadApp();
  });
  Object.assign(globalThis, { Request, Response, Headers, fetch });
  await m.storage.multiSet(stored as [string, string][]);
  jest.spyOn(m.navigation, 'navigate');
  m.navigation.deferredNavigationReady().current?.resolve(waitUntil(isDrawn));
  await m.start.initializeApp();
}

beforeEach(fillBag);
afterEach(() => m.start.stopStartupRetries());

test('shows the confirmation with the ordered products when the link from Klarna restarts the app', async () => {
  const page = await leaveFor('klarna_account');
  const { link } = await pressOnPaymentPage(page, 'Pay now');
  await startBy(link);
  await waitUntil(() => m.checkout.selectPlacedOrder(state()) !== null && m.cart.productsContent(state()).length === 1);
  expect(app.sandbox.world.orders).toMatchObject([{ status: 'new', payments: [{ isCharged: true }] }]);
  expect((await m.storage.getAllKeys()).join()).not.toContain('orderInProgress');

  // The app must ignore used links and forged links. Android passes a used link again when the customer opens the app
  // from the list of recent apps.
  for (const later of [link, 'qavkestrine://KlarnaRedirectResult?x=of+a+stranger']) {
    m.start.stopStartupRetries();
    await startBy(later);
    await m.start.runPendingStartupTasks();
    expect(state().app.toasts).toEqual([]);
    expect(m.navigation.navigate).not.toHaveBeenCalled();
  }
});

test('restores the bag when the customer cancels at Klarna', async () => {
  const page = await leaveFor('klarna_account');
  await startBy((await pressOnPaymentPage(page, 'Cancel')).link);
  await waitUntil(() => app.sandbox.world.orders.every(({ status }) => status === 'failed'));
  await waitUntil(() => state().app.toasts.length > 0 && state().checkoutSlice.stage === 'none');
  await waitUntil(() => m.cart.cartBadge(state()) === 1);
});

test('keeps the gift card of an unpaid order until the bag is opened after the next restart', async () => {
  const giftCards = () => m.checkout.selectAppliedGiftCards(state());
  const apply = (cardNumber: string) => m.store.dispatch(m.checkout.applyGiftCardBalance({ cardNumber, pin: '1234' }));
  await apply('6006491000000000025');
  await leaveFor('paypal');
  await startBy(null);
  await waitUntil(() => giftCards().length === 1);
  m.store.dispatch(m.checkout.removeOldGiftCards());
  await apply('6006491000000000100');
  expect(giftCards()).toHaveLength(2);

  m.start.stopStartupRetries();
  await startBy(null);
  await waitUntil(() => giftCards().length === 2);
  m.store.dispatch(m.checkout.removeOldGiftCards());
  await waitUntil(() => !giftCards().length);
});

test.each<[string, (link: string) => Promise<unknown>]>([
  ['was restarted', startBy],
  [
    'is still running',
    async (url) => {
      jest.spyOn(m.navigation, 'navigate').mockClear();
      m.links._handleOpenURL({ url });
    },
  ],
])(
  'opens the bag when the customer has paid at Klarna for an order that is already cancelled, and the app %s',
  async (_what, comeBack) => {
    const page = await leaveFor('klarna_account');
    await m.store.dispatch(m.checkout.giveUpPayment());
    await comeBack((await pressOnPaymentPage(page, 'Pay now')).link);
    await waitUntil(() => jest.mocked(m.navigation.navigate).mock.calls.length > 0);
    expect(m.navigation.navigate).toHaveBeenCalledWith('CartStack', { screen: 'CartScreen' });
    expect(app.sandbox.world.books).toEqual([]);
  },
);

test('asks the customer who has paid to sign in again if another customer is signed in', async () => {
  const { link } = await pressOnPaymentPage(await leaveFor('paypal'), 'Pay now');
  app.sandbox.world.customers.shopperSessions.clear();
  app.sandbox.world.customers.shopperRefreshTokens.clear();
  const signIn = (email: string) => m.store.dispatch(m.auth.emailSignIn({ email, password: 'Sandbox1!' }));
  await m.store.dispatch(m.auth.signOut());
  await signIn('tier2@example.com');
  await startBy(link);
  expect(state().app.toasts).toMatchObject([{ text: expect.stringMatching(/^Your session has ended while you/) }]);
  expect(m.navigation.navigate).not.toHaveBeenCalledWith('LoginStack', expect.anything());
  expect(app.sandbox.world.books).toEqual([]);

  await m.store.dispatch(m.auth.signOut());
  await signIn('tier1@example.com');
  await waitUntil(() => m.checkout.selectPlacedOrder(state()) !== null);
  expect(app.sandbox.world.books).toHaveLength(1);
});

test.each([
  ['a guest', () => m.store.dispatch(m.auth.signOut())],
  ['a customer', async () => undefined],
])('ignores a forged payment link when it is opened by %s', async (_who, leave) => {
  await leave();
  await startBy('qavkestrine://PaypalRedirectResult?x=1');
  await m.start.runPendingStartupTasks();
  expect(state().app.toasts).toEqual([]);
  expect(m.navigation.navigate).not.toHaveBeenCalled();
});

test.each([
  ['paypal', 'klarna_account', 'Pay now'],
  ['paypal', 'paypal', 'Pay now'],
  ['klarna_account', 'klarna_account', 'Cancel'],
] as const)(
  'old payment page of %s, newer order with %s: pressing "%s" on the old page leaves the newer order unchanged',
  async (old, newer, button) => {
    const page = await leaveFor(old);
    await m.store.dispatch(m.checkout.giveUpPayment({ isStaying: true }));
    const newerPage = await leaveFor(newer);
    await startBy((await pressOnPaymentPage(page, button)).link);
    await waitUntil(() => jest.mocked(m.navigation.navigate).mock.calls.length > 0);
    expect(state().app.toasts).toMatchObject([{ text: expect.stringMatching(/^This payment had already ended/) }]);
    expect(m.navigation.navigate).toHaveBeenCalledWith('CartStack', { screen: 'CartScreen' });
    expect(app.sandbox.world.books).toEqual([]);
    expect(app.sandbox.world.orders).toMatchObject([{ status: 'failed' }, { status: 'created' }]);

    await startBy((await pressOnPaymentPage(newerPage, 'Pay now')).link);
    await waitUntil(() => m.checkout.selectPlacedOrder(state()) !== null);
    expect(app.sandbox.world.books).toMatchObject([{ kind: 'charge', order: app.sandbox.world.orders[1]!.number }]);
  },
);

const expectPaidOnce = async () => {
  await waitUntil(() => m.checkout.selectPlacedOrder(state()) !== null);
  const { world } = app.sandbox;
  expect(world.orders).toMatchObject([{ status: 'new' }]);
  expect(world.books.map(({ kind, method }) => `${kind}: ${method}`)).toEqual([
    'charge: SMARTCLIXX',
    'charge: AdyenComponent',
  ]);
  expect(state().app.toasts).toEqual([]);
};

describe('after a payment with a gift card and PayPal', () => {
  let link: string;
  beforeEach(async () => {
    await m.store.dispatch(m.checkout.applyGiftCardBalance({ cardNumber: '6006491000000000025', pin: '1234' }));
    ({ link } = await pressOnPaymentPage(await leaveFor('paypal'), 'Pay now'));
  });

  test.each([
    ['the order can not be loaded at first', { request: /^GET .*\/orders\/\d+$/ }],
    ['the response to the payment result is lost', { request: /^PATCH .*\/orders\/\d+\//, isHandled: true }],
    ['the payment result does not reach the shop', { request: /^PATCH .*\/orders\/\d+\// }],
  ])('completes the order when %s', async (_what, trouble) => {
    lost = trouble;
    await startBy(link);
    await expectPaidOnce();
    expect(lost).toBeUndefined();
  });

  test('charges and cancels nothing when another window finishes the order at the same time', async () => {
    const work = async () => {
      const keys = await m.storage.getAllKeys();
      await m.storage.multiRemove(keys.filter((key) => key.includes('orderInProgress')));
    };
    meanwhile = { request: /^GET .*\/orders\/\d+$/, work };
    await startBy(link);
    await waitUntil(() => state().app.toasts.length > 0);
    expect(state().app.toasts).toMatchObject([{ text: expect.stringMatching(/^This payment had already ended/) }]);
    expect(app.sandbox.world.books).toEqual([]);
    expect(app.sandbox.world.orders).toMatchObject([{ status: 'created' }]);
  });

  test('charges each payment once when the app is closed between the charges of gift card and PayPal', async () => {
    lost = { request: /^PATCH .*\/orders\/\d+\// };
    await startBy(link);
    await waitUntil(() => app.sandbox.world.books.length === 1 && !lost);
    m.start.stopStartupRetries();
    await startBy(null);
    await expectPaidOnce();
  });

  test.each([
    ['the order is loading', () => true],
    ['the first screen is rendering', () => app.sentTo('oauth2/revoke').length > 0],
  ])(
    'opens the sign-in when the session expires while %s, and completes the order after the sign-in',
    async (_when, isDrawn) => {
      // Delay the response to the sign-out, so that the app handles the payment link while the sign-out is running.
      meanwhile = { request: /revoke$/, work: () => new Promise((resolve) => setTimeout(resolve, 300)) };
      app.sandbox.world.customers.shopperSessions.clear();
      app.sandbox.world.customers.shopperRefreshTokens.clear();
      await startBy(link, isDrawn);
      await waitUntil(() => jest.mocked(m.navigation.navigate).mock.calls.some(([name]) => name === 'LoginStack'));
      expect(state().app.toasts).toMatchObject([{ text: expect.stringMatching(/^Your session has ended while you/) }]);
      await waitUntil(() => state().auth.loginStatus === 'LOGGED_OUT');
      await m.store.dispatch(m.auth.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
      await expectPaidOnce();
    },
  );
});
