/*
 * Dispatches the cart thunks to the real store against a sandbox shop, then checks the slice
 * `cart`, the bag that the sandbox holds and the last toast. Some thunks start a reading of the
 * bag without waiting for it, so the tests wait for the slice before they use its lines. Each test
 * begins with a reset sandbox and a newly signed-in customer.
 */
import '@/app/wire';

import { initializeAppConfig } from '@/config/remoteConfig';
import { QAV } from '@/runtime/QAV';
import { createBFFClient } from '@/services/content/client';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { checkSession, emailSignIn, signOut } from '../authentication/AuthenticationSlice';
import { customerLeft } from '../customerLeft';
import { CartActions } from '.';

const app = setUpSandboxApp();
beforeAll(async () => {
  await initializeAppConfig();
  await createBFFClient();
});

const slot = () => store.getState().cart;
const toast = () => store.getState().app.toasts.at(-1)?.text;
/** Waits until the slice contains this number of lines, and returns them. */
const listed = async (length: number) => {
  // The length alone isn't enough: a loaded basket fills `cartItems` through `followBasket` before
  // `fetchCartItems` has read the products and turned `isFetching` off.
  await waitUntil(() => slot().cartItems.length === length && !slot().isFetching);
  return slot().cartItems;
};
const held = () => {
  const { customerID } = store.getState().userProfile;
  const basket = app.sandbox.world.baskets.find(({ customerId }) => customerId === customerID);
  return basket?.lines.map(({ sku, quantity }) => [sku, quantity]);
};

/**
 * Takes at most one size per product. The empty array makes `flatMap` drop products without a size
 * that has more than 5 pieces.
 */
const stocked = () =>
  app.sandbox.world.catalogue.products.flatMap(({ variants }) => variants.find(({ stock }) => stock > 5) ?? []);

beforeEach(async () => {
  await app.reset();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
});
afterEach(async () => {
  // Lifts the cut of the network test before the sign-out.
  app.cutAfter(Infinity);
  await store.dispatch(signOut());
});

test('adds, changes and removes a line, and keeps the slice up to date', async () => {
  const [dress, coat] = stocked().map(({ sku }) => sku);
  expect(await store.dispatch(CartActions.handleAddToCart(dress!))).toBe(true);
  const [line] = await listed(1);
  expect(line).toMatchObject({ productId: dress, quantity: 1, name: expect.stringMatching(/\w/) });
  expect(slot()).toMatchObject({ cartBadge: 1, isAddingToCart: false, orderTotalAmount: line!.salePrice });

  await store.dispatch(CartActions.updateCartQuantity(line!.item_id, coat!, 2));
  expect(held()).toEqual([[coat, 2]]);
  expect(await store.dispatch(CartActions.fetchCartItems())).toMatchObject({
    cartItems: [{ productId: coat, quantity: 2 }],
  });

  await store.dispatch(CartActions.deleteCartItem(0, slot().cartItems[0]!.item_id));
  expect(held()).toEqual([]);
  expect(slot()).toMatchObject({ cartItems: [], cartBadge: 0 });
});

test('shows a toast and keeps the quantity if the new quantity exceeds the stock', async () => {
  const [dress] = stocked();
  await store.dispatch(CartActions.handleAddToCart(dress!.sku));
  const [line] = await listed(1);
  // One piece more than the stock, so the shop refuses. The thunk catches this fault, shows a
  // toast of its own and reads the bag again.
  await store.dispatch(CartActions.updateCartQuantity(line!.item_id, dress!.sku, dress!.stock + 1));
  expect(toast()).toBe('Sorry, we do not have enough of this item at this time');
  expect(held()).toEqual([[dress!.sku, 1]]);
});

test('without network, every operation shows a toast, resolves and keeps the bag', async () => {
  const [dress] = stocked().map(({ sku }) => sku);
  await store.dispatch(CartActions.handleAddToCart(dress!));
  const [line] = await listed(1);
  app.cutAfter(0);

  // Check each toast before the next operation, because `toast` returns only the newest. The
  // results differ too: false, the error itself, or nothing.
  expect(await store.dispatch(CartActions.handleAddToCart(dress!))).toBe(false);
  expect(toast()).toBe('An error has occurred');
  expect(await store.dispatch(CartActions.fetchCartItems())).toBeInstanceOf(Error);
  expect(toast()).toBe('Error getting user cart items from the server');
  await store.dispatch(CartActions.deleteCartItem(0, line!.item_id));
  expect(toast()).toBe('Error removing cart item on the server');
  await store.dispatch(CartActions.fetchOrderSummary());
  expect(toast()).toBe('Error setting order summary on the server');

  // `deleteCartItem` takes the line out of the slice only after the shop has accepted the removal,
  // so the failed one leaves it there.
  expect(slot().cartItems).toEqual([line]);
  expect(held()).toEqual([[dress, 1]]);
  expect(QAV.hasActiveNetworkRequests()).toBe(false);
});

// The changes are functions because the size and the line id are known only while the test runs.
test.each<[string, (line: { sku: string; stock: number; itemId: string }) => Promise<unknown>]>([
  ['accepted', ({ sku }) => store.dispatch(CartActions.handleAddToCart(sku))],
  ['refused', ({ sku, stock, itemId }) => store.dispatch(CartActions.updateCartQuantity(itemId, sku, stock + 1))],
])('shows no toast for a change that is %s after the customer has signed out', async (_, change) => {
  const { sku, stock } = stocked()[0]!;
  await store.dispatch(CartActions.handleAddToCart(sku));
  const [line] = await listed(1);
  // Forgets the requests of the first addition, so that the wait below ends only when the change
  // itself has been sent. The delay then leaves time for the customer to leave before the
  // response.
  app.requests.length = 0;
  app.sandbox.settings.delayMs = 100;
  const changed = change({ sku, stock, itemId: line!.item_id });
  await waitUntil(() => app.sentTo('/items').length > 0);
  store.dispatch(customerLeft());
  // `handleAddToCart` resolves with false, `updateCartQuantity` with undefined.
  expect(await changed).toBeFalsy();
  expect(toast()).toBeUndefined();
});

test('adds an electronic gift card to the bag and resets `giftCardAdded` after a moment', async () => {
  await store.dispatch(
    CartActions.handleAddGiftCardToCart({
      electronic: true,
      giftCardAmount: 50,
      giftCardRecipientEmail: 'ann@example.com',
    }),
  );
  // Check this before waiting for the lines: the flag lasts only two seconds.
  expect(store.getState().giftCards.giftCardAdded).toBe(true);
  expect(await listed(1)).toMatchObject([{ isGiftCard: true, electronicGiftCard: { amount: 50 } }]);
  await waitUntil(() => !store.getState().giftCards.giftCardAdded);
});
