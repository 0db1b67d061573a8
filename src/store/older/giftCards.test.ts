import '@/app/wire';

import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { checkSession, emailSignIn, signOut } from '../authentication/AuthenticationSlice';
import { addProductToCart } from '../cart';
import { GiftCardActions } from '.';

const app = setUpSandboxApp();

const NUMBER = '6006491000000000025';
const PIN = '1234';

test('actions dispatched during typing contain only masked gift card numbers and PINs', () => {
  const steps = Array.from(NUMBER, (_, index) =>
    GiftCardActions.updateGiftCardField('giftCardNumber', NUMBER.slice(0, index + 1)),
  );
  const told = steps.map(({ text }) => String(text));
  expect(told.slice(0, -1).join('')).not.toMatch(/\d/);
  expect(told.at(-1)).toBe(`${'•'.repeat(15)}0025`);
  expect(GiftCardActions.updateGiftCardField('pin', PIN)).toMatchObject({ field: 'pin', text: '••••' });
});

test('applies and removes a gift card, and shows a toast for a wrong PIN', async () => {
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  const sku = app.sandbox.world.catalogue.products[0]!.variants.find(({ stock }) => stock > 5)!.sku;
  await store.dispatch(addProductToCart({ productId: sku }));
  const slot = () => store.getState().giftCards;

  await store.dispatch(GiftCardActions.applyGiftCard(NUMBER, '0000'));
  expect(store.getState().app.toasts.map(({ text }) => text)).toEqual(['Error applying gift card']);
  expect(slot().isFetching).toBe(false);

  await store.dispatch(GiftCardActions.applyGiftCard(NUMBER, PIN));
  await waitUntil(() => slot().giftCards.length === 1);
  expect(slot().giftCards).toEqual([{ cardNumber: NUMBER, id: expect.any(String), amountApplied: 25 }]);

  await store.dispatch(GiftCardActions.removeGiftCard(slot().giftCards[0]!.id));
  await waitUntil(() => slot().giftCards.length === 0);
  await store.dispatch(signOut());
});
