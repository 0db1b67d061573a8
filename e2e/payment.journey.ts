import { type APIRequestContext, expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { enterAddress, enterCard } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';

const SHIRT = '10204003000';

const dock = (page: Page) => page.getByTestId('cart_checkout');

async function signIn(page: Page, customer: string) {
  await signInWith(page, customer);
  await expect(page).toHaveURL(/HomeScreen/);
}

async function openBag(page: Page, request: APIRequestContext, sku = SHIRT) {
  const customer = await newCustomer(request);
  await request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku, quantity: 1 } });
  await signIn(page, customer);
  await tap(onTop(page.getByLabel('Header bag button')));
  return customer;
}

async function goToPayment(page: Page) {
  await expect(page).toHaveURL(/ShippingScreen/);
  await tap(dock(page));
  await expect(page).toHaveURL(/PaymentScreen/);
}

async function payWith(page: Page, method: string) {
  await tap(page.getByRole('radio', { name: method }));
  await tap(dock(page));
}

/** From the bag to the payment step, with a first address. */
async function checkOut(page: Page, ...place: string[]) {
  await tap(dock(page));
  await enterAddress(page, ...place);
  await tap(dock(page));
  await goToPayment(page);
}

async function goToCard(page: Page, ...place: string[]) {
  await checkOut(page, ...place);
  await payWith(page, 'Credit Card');
  await enterCard(page);
}

/** The confirmation's order was charged once, and nothing was given back. */
async function expectOneCharge(page: Page, request: APIRequestContext) {
  const number = /\d+/.exec(await page.getByTestId('order_id').innerText())![0];
  const books = (await (await request.get(`${sandboxAddress}/control/books`)).json()) as {
    entries: { kind: string; order: string }[];
  };
  expect(books.entries.filter(({ order }) => order === number)).toEqual([expect.objectContaining({ kind: 'charge' })]);
}

test('a card is refused, PayPal given up, Klarna pays: one order in the end', async ({ page, request }) => {
  await page.goto(address('tovrinCA'));
  await openBag(page, request);
  await checkOut(page);

  await payWith(page, 'Credit Card');
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page.getByTestId('payment-sheet').getByRole('alert')).toHaveCount(4);
  await enterCard(page);
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('payment-sheet')).toHaveCount(0);
  await expect(dock(page)).toBeFocused();
  // Quicker than the sheet slides in.
  await page.keyboard.press('Enter');
  await page.getByTestId('card-number').press('Escape');
  await expect(page.getByTestId('payment-sheet')).toHaveCount(0);

  await page.keyboard.press('Enter');
  await enterCard(page);
  await page.route(/\/shop\//, (route) => route.abort());
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('We were not able to process the order.');
  await page.unroute(/\/shop\//);
  await expect(dock(page)).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('card-number')).toHaveValue('4111 1111 1111 1111');
  await expect(page.getByTestId('card-code')).toHaveValue('');
  await enterCard(page, '4000 0000 0000 0002');
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page.getByRole('alert')).toHaveText('We were not able to process the order.');

  // The page of PayPal takes the app's place; the way back is a new start.
  await payWith(page, 'PayPal');
  await tap(page.getByRole('link', { name: 'Cancel' }));
  await expect(page).toHaveURL(/CartScreen/);
  await expect(page.getByTestId('cart_total')).toContainText('(1 item)');

  await tap(dock(page));
  await expect(page.getByTestId('shipping-address')).toContainText('218 Queen Street West');
  await tap(dock(page));
  await goToPayment(page);
  await payWith(page, 'Klarna');
  await tap(page.getByRole('link', { name: 'Pay now' }));
  await expect(page.getByTestId('order_has_been_placed')).toBeVisible();
  await expectOneCharge(page, request);
});

test('an order that was paid while the app was closed is found confirmed at the next start', async ({
  page,
  context,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  await openBag(page, request);
  await goToCard(page);
  // The shop charges the card, and its answer finds nobody.
  const charged = new Promise<void>((resolve) => {
    void page.route(/orders\/\d+\/payment_instruments/, async (route) => {
      await route.fetch();
      resolve();
    });
  });
  await tap(page.getByTestId('payment-sheet-pay'));
  await charged;
  await page.close();

  const nextStart = await context.newPage();
  await nextStart.goto(address('kestrineCA'));
  await expect(nextStart.getByTestId('order_has_been_placed')).toBeVisible();
  await expectOneCharge(nextStart, request);
});

test('somebody buys the last one while the customer enters a card: one message, and the way back to the bag', async ({
  page,
  request,
}) => {
  const sku = '10234003000';
  await page.goto(address('kestrineCA'));
  await openBag(page, request, sku);
  await goToCard(page);
  await request.post(`${sandboxAddress}/control/stock`, { data: { [sku]: 0 } });
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page).toHaveURL(/CartScreen/);
  await expect(page.getByRole('alert')).toHaveText(['Some items are out of stock, please review your cart']);
});

test('a session ends while the card is entered: the sign-in opens, and the bag is still there', async ({
  page,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  const customer = await openBag(page, request);
  // The profile tab notices the sign-out, too, once it has been opened.
  await tap(page.getByRole('button', { name: 'Back' }));
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(onTop(page.getByLabel('Header bag button')));
  await goToCard(page);
  await page.evaluate(() => {
    for (const key of ['SF_Authorization', 'SF_Authorization_Refresh']) localStorage.setItem(key, 'over');
  });
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page.getByText(/^Your session has ended before your order was placed/)).toBeVisible();
  await signInWith(page, customer);
  await expect(page).toHaveURL(/ProfileScreen/);
  await expect(page.getByText(/^Your session has ended/)).toHaveCount(0);
  await tap(onTop(page.getByLabel('Header bag button')));
  await expect(page.getByTestId('cart_total')).toContainText('(1 item)');
});

test('the network goes away with the answer to a payment: the bag waits, and the confirmation follows by itself', async ({
  page,
  request,
}) => {
  await page.goto(address('tovrinUS'));
  await openBag(page, request);
  await goToCard(page, '80 Pine Street', 'Seattle');
  let isAway = false;
  await page.route(/\/shop\//, async (route) => {
    if (!isAway && route.request().url().includes('/payment_instruments?skip')) {
      await route.fetch();
      isAway = true;
    }
    return isAway ? route.abort() : route.continue();
  });
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page.getByTestId('payment-unknown')).toContainText(
    'We don’t know yet whether your payment went through',
  );
  await expect(page.getByTestId('cart_total')).toContainText('(1 item)');
  await page.unroute(/\/shop\//);
  await expect(page.getByTestId('order_has_been_placed')).toBeVisible();
  await expectOneCharge(page, request);
});
