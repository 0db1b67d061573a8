import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

function loadApp() {
  jest.requireActual('@/app/wire');
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    auth: jest.requireActual<typeof import('../authentication/AuthenticationSlice')>(
      '../authentication/AuthenticationSlice',
    ),
    cart: jest.requireActual<typeof import('../cart')>('../cart'),
    toasts: jest.requireActual<typeof import('../toasts')>('../toasts'),
    kindOf: jest.requireActual<typeof import('@/utilities/loyalty')>('@/utilities/loyalty').getHistoryKind,
    redemption: jest.requireActual<typeof import('./redemption')>('./redemption'),
    ...jest.requireActual<typeof import('.')>('.'),
  };
}
const { app, m } = setUpSandboxApp(loadApp);

const slot = () => m.store.getState().loyaltyCore;
const toasts = () => m.store.getState().app.toasts;
const signIn = (name: string) =>
  m.store.dispatch(m.auth.emailSignIn({ email: `${name}@example.com`, password: 'Sandbox1!' }));

beforeEach(async () => {
  await app.reset();
  m.store.dispatch(m.toasts.ToastReset());
  await m.store.dispatch(m.auth.checkSession());
});
afterEach(async () => {
  app.cutAfter(Infinity);
  await m.store.dispatch(m.auth.signOut());
});

it('reads the standing and the history of a member, and nothing for guests', async () => {
  await m.store.dispatch(m.fetchLoyaltyData());
  expect([app.sentTo('c_loyalty_data_refresh'), toasts()]).toEqual([[], []]);

  await signIn('tier2');
  await m.store.dispatch(m.fetchLoyaltyData());
  await m.store.dispatch(m.fetchLoyaltyHistory());
  expect(slot()).toMatchObject({ levelTier: 'Tier 2', qualifyingPoints: 350, points: 320 });
  expect(slot().history.reduce((sum, { rewardPoints = 0 }) => sum + rewardPoints, 0)).toBe(320);
  expect(slot().history.filter(({ name }) => !m.kindOf(name))).toEqual([]);

  app.cutAfter(0);
  await m.store.dispatch(m.fetchLoyaltyData());
  await m.store.dispatch(m.fetchLoyaltyHistory());
  expect(slot()).toMatchObject({ points: 320, history: expect.arrayContaining([expect.anything()]) });
  expect(toasts()).toHaveLength(1);
});

it('brings points for the first sign-in on the app of a brand', async () => {
  await signIn('fresh');
  await waitUntil(() => app.sentTo('/shop/customers/').some(({ method }) => method === 'PATCH'));
  await waitUntil(async () => {
    await m.store.dispatch(m.fetchLoyaltyData());
    return slot().points === 10;
  });
  await m.store.dispatch(m.auth.signOut());
  app.requests.length = 0;
  await signIn('fresh');
  // Reported last.
  await waitUntil(() => app.sandbox.world.records.filter(({ name }) => name === 'login').length === 2);
  expect(app.sentTo('/shop/customers/').filter(({ method }) => method === 'PATCH')).toEqual([]);
});

it('forgets a member who signs out while the record is on its way', async () => {
  await signIn('tier3');
  const reading = m.store.dispatch(m.fetchLoyaltyData());
  await m.store.dispatch(m.auth.signOut());
  await reading;
  expect(slot()).toMatchObject({ levelTier: 'Tier 1', points: 0, eligibleRewards: [] });
});

it('pays a part of the bag with points and gives them back; the gift is no promo code', async () => {
  await signIn('tier3');
  await m.store.dispatch(m.fetchLoyaltyData());
  const { variants } = app.sandbox.world.catalogue.products.find(
    ({ prices, variants: [first], isSearchable, offer }) =>
      isSearchable && !offer && prices.CA > 60 && (first?.stock ?? 0) > 2,
  )!;
  await m.store.dispatch(m.cart.addProductToCart({ productId: variants[0]!.sku }));
  const basket = () => m.store.getState().cartNew.basket;
  const total = () => Math.round(basket().product_total! * 100) / 100;
  const before = total();
  const less = (dollars: number) => Math.round((before - dollars) * 100) / 100;
  const isPaidByPoints = () => m.redemption.selectPointsOffer(m.store.getState())?.isApplied;

  await m.store.dispatch(m.redemption.redeemPoints(600));
  expect([isPaidByPoints(), total()]).toEqual([true, less(20)]);
  await m.store.dispatch(m.redemption.redeemPoints(0));
  expect([isPaidByPoints(), total()]).toEqual([false, before]);
  await m.store.dispatch(m.redemption.redeemPoints(450_000));
  expect(toasts()).toHaveLength(1);
  await waitUntil(() => !m.cart.selectIsCartBusy(m.store.getState()));

  const isGift = (code: string) => m.redemption.isBirthdayCode(m.store.getState(), code);
  expect([' bday-7k2 ', 'BDAY', 'MERCI15'].map(isGift)).toEqual([true, false, false]);
  await m.store.dispatch(m.redemption.handleBirthdayCouponApplication(true));
  expect(total()).toBe(less(25));
});

it('marks the e-mails of the brand as subscribed once the CRM has taken that', async () => {
  await signIn('tier1');
  await m.store.dispatch(m.updateEventPreferences(true));
  expect(slot().nonTransactionalActivities.emailSubscribedKST).toBe(true);
  app.cutAfter(0);
  await m.store.dispatch(m.updateEventPreferences(false));
  expect(slot().nonTransactionalActivities.emailSubscribedKST).toBe(true);
});
