import './wire';

import { getAllKeys, getItem } from '@/platform/keyValueStore';
import { AuthorizationService } from '@/services/authentication/AuthorizationService';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { checkSession, emailSignIn, signOut, updatePushPreference } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart, getAllInfoForBasket } from '@/store/cart';
import { handleSetShippingAddress } from '@/store/checkout';
import { fetchLoyaltyData, fetchLoyaltyHistory } from '@/store/loyalty';
import { CartActions, OrderHistoryActions, ProfileActions } from '@/store/older';
import { fetchOrderHistory } from '@/store/orderHistory';
import { setAddressForm } from '@/store/profile';
import { fetchUserAddress } from '@/store/profile/addresses';
import { fetchPaymentCardDetails } from '@/store/profile/paymentInstruments';
import { fetchProfile } from '@/store/profile/personalInfo';
import { fetchWishlistCarousel, fetchWishlistScreen } from '@/store/wishlist';

const app = setUpSandboxApp();

const signIn = (email: string) => store.dispatch(emailSignIn({ email, password: 'Sandbox1!' }));
const state = () => store.getState();

async function onDevice(): Promise<Record<string, string | null>> {
  const keys = await getAllKeys();
  return Object.fromEntries(await Promise.all(keys.map(async (key) => [key, await getItem(key)] as const)));
}

/** Loads all customer data that the app's pages load. Add the requests of new features here. */
const openPages = () =>
  Promise.all([
    store.dispatch(fetchProfile()),
    store.dispatch(ProfileActions.fetchProfile()),
    store.dispatch(fetchUserAddress()),
    store.dispatch(fetchPaymentCardDetails()),
    store.dispatch(fetchLoyaltyData()),
    store.dispatch(fetchLoyaltyHistory()),
    store.dispatch(fetchOrderHistory()),
    store.dispatch(OrderHistoryActions.fetchOrderHistory()),
    store.dispatch(fetchWishlistScreen()),
    store.dispatch(fetchWishlistCarousel()),
    store.dispatch(getAllInfoForBasket()),
    store.dispatch(CartActions.fetchCartItems()),
    store.dispatch(updatePushPreference()),
  ]);

/** Delays the responses to all requests sent from now on, until `release` is called. */
function holdAnswers() {
  const network = globalThis.fetch;
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  let delayed = 0;
  globalThis.fetch = async (...request) => {
    delayed += 1;
    const answer = await network(...request);
    await released;
    return answer;
  };
  return {
    count: () => delayed,
    /** Stops delaying new requests. */
    stop: () => {
      globalThis.fetch = network;
    },
    release,
  };
}

test('removes all data of a customer on sign-out, also when responses arrive later', async () => {
  await store.dispatch(checkSession());
  await signIn('tier2@example.com');
  await store.dispatch(addProductToCart({ productId: '10204003000' }));
  await openPages();
  const [address] = state().userProfile.addresses;
  store.dispatch(setAddressForm(address!));
  await store.dispatch(handleSetShippingAddress(address!));

  const before = app.sandbox.world.customers.list.find(({ email }) => email === 'tier2@example.com')!;
  const marks = [
    ...[before.id, before.userId, before.contactId, before.email, before.lastName, before.phone!],
    ...[before.postalCode!, before.membership.number, '412 Avenue', '75 Rideau', '10204003000'],
  ];
  const marksIn = (slots: object) =>
    Object.entries(slots).flatMap(([name, value]) => {
      const text = JSON.stringify(value) ?? '';
      return marks.filter((mark) => text.includes(mark)).map((mark) => `${name}: ${mark}`);
    });
  const marksLeft = async () => [...marksIn(state()), ...marksIn(await onDevice())];
  expect(new Set(marksIn(state()).map((found) => found.split(': ')[1]))).toEqual(
    new Set(marks.filter((mark) => mark !== before.contactId)),
  );
  expect(marksIn(await onDevice())).not.toEqual([]);

  const identity = await AuthorizationService.getUserInfo();
  const late = holdAnswers();
  const pages = Promise.all([store.dispatch(ProfileActions.fetchProfile({}, identity)), openPages()]);
  await waitUntil(() => late.count() >= 6);
  late.stop();
  await store.dispatch(signOut());
  expect(await marksLeft()).toEqual([]);

  await signIn('fresh@example.com');
  late.release();
  await pages;
  expect(await marksLeft()).toEqual([]);
  await openPages();
  expect(await marksLeft()).toEqual([]);
  expect(state().userProfile.personalInfo?.email).toBe('fresh@example.com');
});
