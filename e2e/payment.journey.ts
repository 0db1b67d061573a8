import { type APIRequestContext, expect, type Page, type Route, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { enterAddress, enterCard } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { typeInto } from './typeInto';

const SHIRT = '10204003000';
const COAT = '10334006001';

const dock = (page: Page) => page.getByTestId('cart_checkout');

async function signIn(page: Page, customer: string) {
  await signInWith(page, customer);
  await expect(page).toHaveURL(/HomeScreen/);
}

async function openBag(page: Page, request: APIRequestContext, sku = SHIRT, quantity = 1) {
  const customer = await newCustomer(request);
  await request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku, quantity } });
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

/** Goes from the bag to the payment step. Enters an address, since new customers have none. */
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

/** Charges and refunds of the order on the confirmation. */
async function entriesOf(page: Page, request: APIRequestContext) {
  const number = /\d+/.exec(await page.getByTestId('order_id').innerText())![0];
  const books = (await (await request.get(`${sandboxAddress}/control/books`)).json()) as {
    entries: { kind: string; order: string }[];
  };
  return books.entries.filter(({ order }) => order === number);
}

/** Expects one charge and no refund for the order on the confirmation. */
const expectOneCharge = async (page: Page, request: APIRequestContext) =>
  expect(await entriesOf(page, request)).toEqual([expect.objectContaining({ kind: 'charge' })]);

test('a refused card, a cancelled PayPal payment and a Klarna payment result in a single order', async ({
  page,
  request,
}) => {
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
  // Presses Escape before the sheet has finished sliding in.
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

  // PayPal's page replaces the app, so the app starts again when the customer comes back.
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

test('reports a refused card although a link has closed the checkout meanwhile', async ({ page, request }) => {
  await page.goto(address('kestrineCA'));
  await openBag(page, request);
  await goToCard(page);
  await enterCard(page, '4000 0000 0000 0002');
  let answer = () => {};
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  const charge = page.waitForRequest(/orders\/\d+\/payment_instruments/);
  await page.route(/orders\/\d+\/payment_instruments/, async (route) => {
    await isAnswered;
    await route.continue();
  });
  await tap(page.getByTestId('payment-sheet-pay'));
  await charge;
  await page.evaluate("shopTest.openLink('kestrine://screen/HomeScreen')");
  await expect(page).toHaveURL(/HomeScreen/);
  answer();
  await expect(page.getByRole('alert')).toContainText('We were not able to process the order.');
});

test('confirms an order at the next launch if it was paid while the app was closed', async ({
  page,
  context,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  await openBag(page, request);
  await goToCard(page);
  // The shop charges the card, but the app never receives the response.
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

for (const method of ['card', 'gift card before PayPal']) {
  test(`a second browser tab does not cancel the order while the first tab is charging the ${method}`, async ({
    page,
    context,
    request,
  }) => {
    await page.goto(address('kestrineCA'));
    // The coats cost more than the gift card holds.
    await openBag(page, request, COAT, 2);
    await checkOut(page);
    const other = await context.newPage();
    // Hold back the request for the charge until the second tab has checked the order.
    const charge = /orders\/\d+\/payment_instruments/;
    const checkInOtherTab = async (route: Route) => {
      await other.goto(address('kestrineCA'));
      await tap(onTop(other.getByLabel('Header bag button')));
      await expect(other.getByText(/whether your payment went through/)).toBeVisible();
      await route.continue();
    };
    await page.route(charge, checkInOtherTab, { times: 1 });
    if (method === 'card') {
      await payWith(page, 'Credit Card');
      await enterCard(page);
      await tap(page.getByTestId('payment-sheet-pay'));
    } else {
      await tap(page.getByTestId('checkout_got_a_gift_card'));
      await typeInto(page.getByTestId('gift-card-number'), '6006491000000000500');
      await typeInto(page.getByTestId('gift-card-pin'), '1234');
      await tap(page.getByTestId('gift-card-apply'));
      await expect(page.getByTestId('applied-gift-card')).toBeVisible();
      await payWith(page, 'PayPal');
      await tap(page.getByRole('link', { name: 'Pay now' }));
    }
    await expect(page.getByTestId('order_has_been_placed')).toBeVisible({ timeout: 30_000 });
    expect(await entriesOf(page, request)).not.toContainEqual(expect.objectContaining({ kind: 'refund' }));
    // The second tab shows the new bag when the customer returns to the tab. If the second tab checks the order just before
    // the first tab shows the confirmation, both tabs show the confirmation.
    await other.evaluate('shopTest.background(); shopTest.foreground()');
    const outcome = onTop(other.getByText(/^(Looks like your bag is empty!|Order placed)$/));
    await expect(outcome).toBeVisible({ timeout: 30_000 });
  });
}

test('returns to the bag with one message if the last item is sold while the customer enters a card', async ({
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

test('opens the sign-in and keeps the bag if the session expires while the customer enters a card', async ({
  page,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  const customer = await openBag(page, request);
  // Open the profile tab once. From then on, it also reacts when the session ends. This must not close the sign-in
  // screen.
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

test('keeps the bag until the confirmation appears if the network fails during a payment', async ({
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
