import '@/app/wire';

import type { Basket } from '@/domain/basket';
import { setItem } from '@/platform/keyValueStore';
import { OCAPI } from '@/services/http/OCAPI';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { getTransactionKeys } from '@/utilities/loyalty';

import { checkSession, emailSignIn, signOut } from '../authentication/AuthenticationSlice';
import { addProductToCart, fetchUserBaskets, selectIsCartBusy } from '../cart';
import { ToastReset } from '../toasts';
import { fetchLoyaltyData, fetchLoyaltyHistory, updateEventPreferences } from '.';
import { handleBirthdayCouponApplication, isBirthdayCode, redeemPoints, selectPointsOffer } from './redemption';

const app = setUpSandboxApp();

const slot = () => store.getState().loyaltyCore;
const toasts = () => store.getState().app.toasts;
const signIn = (name: string) => store.dispatch(emailSignIn({ email: `${name}@example.com`, password: 'Sandbox1!' }));

beforeEach(async () => {
  await app.reset();
  store.dispatch(ToastReset());
  await store.dispatch(checkSession());
});
afterEach(async () => {
  app.cutAfter(Infinity);
  await store.dispatch(signOut());
});

it('reads points, tier and history of a member, and sends no request for guests', async () => {
  await store.dispatch(fetchLoyaltyData());
  expect([app.sentTo('c_loyalty_data_refresh'), toasts()]).toEqual([[], []]);

  await signIn('tier2');
  await store.dispatch(fetchLoyaltyData());
  await setItem('SF_Authorization', 'expired');
  await store.dispatch(fetchLoyaltyHistory());
  expect(slot()).toMatchObject({ levelTier: 'Tier 2', qualifyingPoints: 350, points: 320 });
  expect(slot().history.reduce((sum, { rewardPoints = 0 }) => sum + rewardPoints, 0)).toBe(320);
  expect(slot().history.filter(({ name }) => !getTransactionKeys(name))).toEqual([]);

  app.cutAfter(0);
  await store.dispatch(fetchLoyaltyData());
  await store.dispatch(fetchLoyaltyHistory());
  expect(slot()).toMatchObject({ points: 320, history: expect.arrayContaining([expect.anything()]) });
  expect(toasts()).toHaveLength(1);
});

it('shows no error for a customer without a loyalty record, and removes the old points if the record is empty', async () => {
  await signIn('tier2');
  await store.dispatch(fetchLoyaltyData());
  for (const [c_loyaltyData, points] of [
    ['', 320],
    ['null', 0],
  ]) {
    jest.spyOn(OCAPI, 'get').mockResolvedValueOnce({ data: { c_loyaltyData } } as never);
    await store.dispatch(fetchLoyaltyData());
    expect([toasts(), slot().points]).toEqual([[], points]);
  }
});

it("gives points for the first sign-in in the brand's app, and only once", async () => {
  const start = Date.now();
  await signIn('fresh');
  await waitUntil(() => app.sentTo('/shop/customers/').some(({ method }) => method === 'PATCH'));
  await waitUntil(async () => {
    await store.dispatch(fetchLoyaltyData());
    return slot().points === 10;
  });
  await store.dispatch(signOut());
  app.requests.length = 0;
  await signIn('fresh');
  // The app must not send a second PATCH request. It would come before the login event, so check after this event.
  const logins = () => app.sandbox.world.records.filter(({ name, time }) => name === 'login' && Number(time) >= start);
  await waitUntil(() => logins().length === 2);
  expect(app.sentTo('/shop/customers/').filter(({ method }) => method === 'PATCH')).toEqual([]);
});

it('ignores a loyalty record that arrives after the member has signed out', async () => {
  await signIn('tier3');
  const reading = store.dispatch(fetchLoyaltyData());
  await store.dispatch(signOut());
  await reading;
  expect(slot()).toMatchObject({ levelTier: 'Tier 1', points: 0, eligibleRewards: [] });
});

it('spends points on the bag, returns them, and applies the birthday gift', async () => {
  await signIn('tier3');
  await store.dispatch(fetchLoyaltyData());
  const { variants } = app.sandbox.world.catalogue.products.find(
    ({ prices, variants: [first], isSearchable, offer }) =>
      isSearchable && !offer && prices.CA > 60 && (first?.stock ?? 0) > 2,
  )!;
  await store.dispatch(addProductToCart({ productId: variants[0]!.sku }));
  const basket = () => store.getState().cartNew.basket;
  const total = () => Math.round(basket().product_total! * 100) / 100;
  const before = total();
  const less = (dollars: number) => Math.round((before - dollars) * 100) / 100;
  const paidByPoints = () => {
    const offer = selectPointsOffer(store.getState());
    return offer?.isApplied ? offer.reward.dollars : 0;
  };

  // The member can spend 600 points, worth $20. After spending only 300, the app must show $10.
  for (const [points, dollars] of [
    [300, 10],
    [600, 20],
    [0, 0],
  ] as const) {
    await store.dispatch(redeemPoints(points));
    expect([paidByPoints(), total()]).toEqual([dollars, less(dollars)]);
  }
  const offerFor = (sums: Partial<Basket>) => {
    const { cartNew, ...state } = store.getState();
    return selectPointsOffer({ ...state, cartNew: { ...cartNew, basket: { ...cartNew.basket, ...sums } } })?.reward;
  };
  // The $20 reward is offered only if points can pay for more than $20 of the bag, and the bag costs more than $21.
  expect(offerFor({})).toMatchObject({ dollars: 20 });
  expect([{ c_eligibleLoyaltyValueForPoints: 20 }, { c_merchandizeTotalGrossPrice: 21 }].map(offerFor)).toEqual([
    undefined,
    undefined,
  ]);
  await store.dispatch(redeemPoints(450_000));
  expect(toasts()).toHaveLength(1);
  await waitUntil(() => !selectIsCartBusy(store.getState()));

  const isGift = (code: string) => isBirthdayCode(store.getState(), code);
  expect([' bday-7k2 ', 'BDAY', 'MERCI15'].map(isGift)).toEqual([true, false, false]);
  await store.dispatch(handleBirthdayCouponApplication(true));
  expect(total()).toBe(less(25));
});

it('reports a birthday gift that was not applied, even if another device has added a promo code', async () => {
  await signIn('tier3');
  await store.dispatch(fetchUserBaskets(store.getState().userProfile.customerID!));
  app.sandbox.world.baskets.at(-1)!.promoCodes.push({ id: 'elsewhere', code: 'SAVE20' });
  jest.spyOn(OCAPI, 'patch').mockRejectedValueOnce(new Error('fetch failed'));
  const answer = await store.dispatch(handleBirthdayCouponApplication(true));
  expect(handleBirthdayCouponApplication.rejected.match(answer)).toBe(true);
  expect(toasts()).toHaveLength(1);
});

it('changes the e-mail subscription only after the CRM has accepted it', async () => {
  await signIn('tier1');
  await store.dispatch(updateEventPreferences(true));
  expect(slot().nonTransactionalActivities.emailSubscribedKST).toBe(true);
  app.cutAfter(0);
  await store.dispatch(updateEventPreferences(false));
  expect(slot().nonTransactionalActivities.emailSubscribedKST).toBe(true);
});
