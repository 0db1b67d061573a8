import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { ToastProvider } from '@/core/components/feedback/ToastProvider';
import type { Basket } from '@/domain/basket';
import * as orders from '@/services/checkout/orders';
import { store } from '@/store';
import { takeBasket } from '@/store/cart';
import { operationEnded, operationStarted, takeProducts } from '@/store/cart/slice';
import { updateCheckoutPaymentMethod } from '@/store/checkout';
import { fetchLoyaltyData } from '@/store/loyalty';
import { type OrderStage, outcomeUnknown, stageReached } from '@/store/orderStage';
import { ToastAdd, ToastReset } from '@/store/toasts';

import { checkoutButtonSteps } from '../Checkout/checkoutButtonSteps';
import { PaymentMethodScreen } from './PaymentMethodScreen';

jest.mock('./CheckoutAdyen', () => ({ CheckoutAdyen: () => null }));

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const line = { item_id: '1', product_id: '1', product_name: 'Shirt', quantity: 1, price: 80 };
const paidByGiftCard = (amount: number): Basket => ({
  basket_id: '1',
  currency: 'CAD',
  product_items: [line],
  order_total: 90,
  c_merchandizeTotalGrossPrice: 80,
  c_eligibleLoyaltyValueForPoints: 80,
  payment_instruments: amount
    ? [{ payment_instrument_id: 'g', payment_method_id: 'SMARTCLIXX', amount, c_giftCardNumber: '1' }]
    : [],
});
const answer = (basket: Basket) => act(async () => void (await store.dispatch(takeBasket(async () => basket))));
const receivePoints = (balance: number) => {
  store.dispatch(fetchLoyaltyData.pending('1', undefined));
  store.dispatch(fetchLoyaltyData.fulfilled({ nonQualifying: { points: { balance } } }, '1', undefined));
};
const chosen = () => store.getState().checkoutSlice.checkoutPaymentMethod;
const open = () =>
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <Provider store={store}>
        <ToastProvider>
          <PaymentMethodScreen />
        </ToastProvider>
      </Provider>
    </SafeAreaProvider>,
  );

test.each<[order: string, stage: OrderStage, kept: string | null]>([
  ['resets the payment method, except after a return from a payment page', 'redirected', 'CREDIT_CARD'],
  ['resets the payment method, also after a refused order', 'paying', null],
])('loading a bag with gift cards %s', async (_, stage, kept) => {
  const reach = (next: OrderStage) => act(() => void store.dispatch(stageReached(next)));
  await answer(paidByGiftCard(25));
  open();
  const choose = () => fireEvent.press(screen.getByRole('radio', { name: 'Credit Card' }));
  choose();
  expect(chosen()).toBe('CREDIT_CARD');
  await answer(paidByGiftCard(25));
  expect(chosen()).toBeNull();

  act(() => void store.dispatch(outcomeUnknown()));
  reach(stage);
  choose();
  reach('cancelling');
  await answer(paidByGiftCard(0));
  // Simulate a return to the foreground, which loads the bag while the order is still being cancelled.
  act(() => void store.dispatch(operationStarted('1')));
  await answer(paidByGiftCard(25));
  reach('none');
  await answer(paidByGiftCard(25));
  act(() => void store.dispatch(operationEnded({ id: '1' })));
  expect(chosen()).toBe(kept);
  await answer(paidByGiftCard(25));
  expect(chosen()).toBeNull();
});

test('resets the payment method when gift cards cover the order or the remaining amount changes', async () => {
  await answer(paidByGiftCard(0));
  store.dispatch(updateCheckoutPaymentMethod('CREDIT_CARD'));
  receivePoints(150);
  open();
  expect(screen.getAllByRole('radio')).toHaveLength(1);
  expect(screen.getByRole('radio', { name: 'Credit Card' })).toBeChecked();
  screen.getByTestId('redeem-points');

  await answer(paidByGiftCard(90));
  expect(chosen()).toBeNull();
  // Loading the same bag again must not repeat the message.
  await answer(paidByGiftCard(90));
  screen.getByText(/You can place the order with your gift card/);
  fireEvent.press(screen.getByRole('radio', { name: 'Credit Card' }));
  screen.getByText(/remove your gift card \(s\) first/);
  expect(chosen()).toBeNull();

  // A birthday gift can cover the whole order, too.
  await answer({ ...paidByGiftCard(0), order_total: 0 });
  screen.getByText(/nothing left to pay/);

  // Another device reduces the bag to less than Klarna's minimum.
  await answer(paidByGiftCard(0));
  act(() => void store.dispatch(updateCheckoutPaymentMethod('KLARNA_PAYMENTS')));
  await answer({ ...paidByGiftCard(0), c_merchandizeTotalGrossPrice: 34 });
  expect(chosen()).toBeNull();
  screen.getByText(/for orders \$35 to/);

  // The gift card covers the products, but not all taxes. Points can't pay for taxes, so they aren't offered. The
  // remaining amount has changed, so the customer must choose again.
  act(() => void store.dispatch(updateCheckoutPaymentMethod('CREDIT_CARD')));
  await answer(paidByGiftCard(85));
  expect(chosen()).toBeNull();
  expect(screen.queryByTestId('redeem-points')).toBeNull();
  fireEvent.press(screen.getByRole('radio', { name: 'Credit Card' }));
  expect(chosen()).toBe('CREDIT_CARD');

  // Another device adds a new gift card to the bag. Gift cards can't pay for gift cards, so the app removes the payment
  // by gift card. It then logs an error, because the bag can't be reloaded while no customer is signed in.
  jest.spyOn(console, 'log').mockImplementation();
  const removal = jest.spyOn(orders, 'removePaymentInstrument').mockResolvedValue();
  const isReady = () => checkoutButtonSteps.PaymentScreen!.isReady!(store.getState());
  const receiveProduct = (c_isGiftCard: boolean) =>
    act(async () => void (await store.dispatch(takeProducts(async () => [{ id: '1', c_isGiftCard }]))));
  expect(isReady()).toBe(true);
  await receiveProduct(true);
  expect(isReady()).toBe(false);
  await waitFor(() => expect(removal).toHaveBeenCalledWith('1', 'g'));
  await receiveProduct(false);

  // The credit card is refused, and the shop returns the bag without the gift card: $90 are left to pay instead of $5.
  act(() => {
    store.dispatch(outcomeUnknown());
    store.dispatch(stageReached('cancelling'));
  });
  await answer(paidByGiftCard(0));
  act(() => void store.dispatch(stageReached('none')));
  expect(chosen()).toBeNull();
});

test.each<[event: string, act: () => void]>([
  ['the customer removes a gift card', () => store.dispatch(ToastReset())],
  ['an error appears', () => store.dispatch(ToastAdd({ id: '1', text: 'failed' }))],
  ['the customer chooses another method', () => fireEvent.press(screen.getByRole('radio', { name: 'Credit Card' }))],
])('closes the message about Klarna when %s', async (_, go) => {
  await answer({ ...paidByGiftCard(0), c_merchandizeTotalGrossPrice: 34 });
  store.dispatch(updateCheckoutPaymentMethod('KLARNA_PAYMENTS'));
  open();
  screen.getByText(/for orders \$35 to/);
  act(go);
  expect(screen.queryByText(/for orders \$35 to/)).toBeNull();
});
