import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { enterAddress } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { tapTwice } from './tapTwice';
import { typeInto } from './typeInto';

const SHIRT = '10204003000';

const openBag = (page: Page) => tap(onTop(page.getByLabel('Header bag button')));

test('the form for a gift card keeps its values while a guest signs in', async ({ page, request }) => {
  const link = `${sandboxAddress}/web/tovrin/ca/giftcard`;
  await page.goto(address('tovrinCA', `/?link=${encodeURIComponent(link)}`));
  const add = page.getByTestId('add_gift_card_to_bag');
  await tap(page.getByTestId('gift-card-tab-electronic'));
  await tap(page.getByTestId('GIFT_CARD_50'));
  await typeInto(page.getByTestId('gift-card-giftCardRecipientEmail'), 'noor@example.com');
  await typeInto(page.getByTestId('gift-card-confirmEmail'), 'noor@example.con');
  await tap(add);
  await expect(page.getByRole('alert')).toHaveCount(3);

  await typeInto(page.getByTestId('gift-card-confirmEmail'), 'noor@example.com');
  await typeInto(page.getByTestId('gift-card-giftCardRecipient'), 'Noor');
  await typeInto(page.getByTestId('gift-card-giftCardSender'), 'Inès');
  await tap(add);
  await signInWith(page, await newCustomer(request));
  await expect(page).toHaveURL(/Giftcard/);
  await tapTwice(add);
  await expect(add).toHaveText('ADDED');
  await expect(page.getByTestId('gift-card-giftCardRecipient')).toHaveValue('');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await openBag(page);
  await expect(page.getByTestId('cart_total')).toContainText('$50.00 (1 item)');
});

test('two gift cards pay for one order', async ({ page, request }) => {
  const customer = await newCustomer(request);
  const dock = page.getByTestId('cart_checkout');
  await request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku: SHIRT, quantity: 1 } });
  await page.goto(address('kestrineCA'));
  await signInWith(page, customer);
  await expect(page).toHaveURL(/HomeScreen/);
  await openBag(page);
  await tap(dock);
  await enterAddress(page);
  await tap(dock);
  await expect(page).toHaveURL(/ShippingScreen/);
  await tap(dock);
  await expect(page).toHaveURL(/PaymentScreen/);

  const enter = async (number: string, pin: string) => {
    await typeInto(page.getByTestId('gift-card-number'), number);
    await typeInto(page.getByTestId('gift-card-pin'), pin);
  };
  const apply = page.getByTestId('gift-card-apply');
  const applied = page.getByTestId('applied-gift-card');
  await tap(page.getByTestId('checkout_got_a_gift_card'));
  await enter('6006 4910 0000 0000 100', '4321');
  await tap(apply);
  await expect(page.getByText('Invalid Gift Card or PIN')).toBeVisible();
  await enter('6006 4910 0000 0000 025', '1234');
  await tap(page.getByTestId('gift-card-check-balance'));
  await expect(page.getByTestId('gift-card-balance')).toHaveText('Balance $25');
  await tapTwice(apply);
  await expect(applied).toHaveCount(1);
  await expect(page.getByTestId('cart_total')).toContainText('$65.29');
  await enter('6006491000000000100', '1234');
  await tap(apply);
  await expect(applied).toContainText(['$25 applied', '$65.29 applied']);

  // The remaining gift card doesn't cover the total, so the order can't be placed.
  await tap(page.getByTestId('remove-gift-card').last());
  await expect(dock).toBeDisabled();
  await enter('6006491000000000100', '1234');
  await tap(apply);
  await expect(applied).toHaveCount(2);
  await tap(dock);
  await expect(page.getByTestId('order_has_been_placed')).toBeVisible();

  const books = (await (await request.get(`${sandboxAddress}/control/books`)).json()) as {
    entries: { order: string; amount: number }[];
  };
  const number = /\d+/.exec(await page.getByTestId('order_id').innerText())![0];
  const amounts = books.entries.filter(({ order }) => order === number).map(({ amount }) => amount);
  expect(amounts).toEqual([2500, 6529]);
});
