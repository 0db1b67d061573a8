import { type APIRequestContext, expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { enterAddress, enterCard } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { tapTwice } from './tapTwice';

const SHIRT = '10204003000';

async function openBag(page: Page, request: APIRequestContext) {
  const customer = await newCustomer(request);
  await request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku: SHIRT, quantity: 1 } });
  await signInWith(page, customer);
  await expect(page).toHaveURL(/HomeScreen/);
  await tap(onTop(page.getByLabel('Header bag button')));
}

interface Books {
  orders: { number: string; customerId: string; total: number }[];
  entries: { kind: string; order: string; amount: number }[];
}

test('an order is placed only once, even if the customer taps buttons twice and goes back a step', async ({
  page,
  request,
}) => {
  const dock = page.getByTestId('cart_checkout');
  await page.goto(address('kestrineCA'));
  await openBag(page, request);
  await tapTwice(dock);

  await expect(dock).toBeDisabled();
  await enterAddress(page);
  await tapTwice(dock);

  await expect(page).toHaveURL(/ShippingScreen/);
  await tap(page.getByRole('radio', { name: 'Next business day' }));
  await expect(page.getByTestId('cart_total')).toContainText('$112.83');
  await tap(onTop(page.getByTestId('navigationbar_back_button')));
  await expect(page).toHaveURL(/AddressScreen/);
  await expect(page.getByTestId('shipping-address')).toContainText('218 Queen Street West');
  await tapTwice(dock);
  await expect(page).toHaveURL(/ShippingScreen/);
  await tap(page.getByRole('radio', { name: 'Next business day' }));
  await tapTwice(dock);

  await expect(page).toHaveURL(/PaymentScreen/);
  await tap(page.getByTestId('button-order-summary'));
  await expect(page.getByText('Your Total')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Your Total')).toBeHidden();
  await expect(page).toHaveURL(/PaymentScreen/);
  await tap(page.getByRole('radio', { name: 'Credit Card' }));
  await tapTwice(dock);
  await enterCard(page);
  await tapTwice(page.getByTestId('payment-sheet-pay'));

  await expect(page.getByTestId('order_has_been_placed')).toBeVisible();
  await expect(page.getByText('Next business day').last()).toBeVisible();
  const number = /\d+/.exec(await page.getByTestId('order_id').innerText())![0];
  const { orders, entries } = (await (await request.get(`${sandboxAddress}/control/books`)).json()) as Books;
  const { customerId } = orders.find((order) => order.number === number)!;
  expect(orders.filter((order) => order.customerId === customerId)).toMatchObject([{ number, total: 11283 }]);
  expect(entries.filter(({ order }) => order === number)).toMatchObject([{ kind: 'charge', amount: 11283 }]);

  await tap(page.getByRole('button', { name: 'SHOP', exact: true }));
  await expect(onTop(page.getByLabel('Header bag button'))).toHaveText('0');
});
