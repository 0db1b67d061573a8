import { type APIRequestContext, expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { tapTwice } from './tapTwice';

/** The first journey changes the stock of this shirt, so no other journey may put the shirt in a bag. */
const SHIRT = '10204003003';
const OTHER_SHIRT = '10204003005';
const DRESS = '10124015000';

/** Simulates another customer, or the customer's other device. */
const meanwhile = (request: APIRequestContext, what: 'stock' | 'bag' | 'settings', data: object) =>
  request.post(`${sandboxAddress}/control/${what}`, { data });

const total = (page: Page) => page.getByTestId('cart_total');
const lineOf = (page: Page, sku: string) => page.getByTestId(`cart-item-${sku}`);

async function openBag(page: Page, request: APIRequestContext, shirt: string) {
  const customer = await newCustomer(request);
  await meanwhile(request, 'bag', { customer, sku: shirt, quantity: 2 });
  await meanwhile(request, 'bag', { customer, sku: DRESS, quantity: 1 });
  await signInWith(page, customer);
  await expect(page).toHaveURL(/HomeScreen/);
  await tap(onTop(page.getByLabel('Header bag button')));
  await expect(total(page)).toContainText('(3 items)');
  return customer;
}

test('the bag shows changes of the stock and changes by another device, and works again after a network failure', async ({
  page,
  request,
  context,
}) => {
  await page.goto(address('kestrineCA'));
  const customer = await openBag(page, request, SHIRT);
  const shirt = lineOf(page, SHIRT);
  const more = shirt.getByRole('button', { name: 'One more' });

  await context.setOffline(true);
  await tap(more);
  // If the bag is still loading, its request fails, too, and causes a second message.
  await expect(page.getByRole('alert').filter({ hasText: 'An error occurred' }).first()).toBeVisible();
  await expect(total(page)).toContainText('(3 items)');
  await context.setOffline(false);
  await tap(more);
  await expect(total(page)).toContainText('(4 items)');

  await meanwhile(request, 'stock', { [SHIRT]: 1 });
  await tap(more);
  await expect(page.getByRole('alert').filter({ hasText: 'Maximum quantity' }).first()).toBeVisible();
  await expect(total(page)).toContainText('(2 items)');
  // The customer can add more after a restock. If the stock drops again, the quantity in the bag is reduced.
  await meanwhile(request, 'stock', { [SHIRT]: 50 });
  await tap(more);
  await expect(shirt.getByTestId('cart-item-quantity')).toHaveText('2');
  await expect(total(page)).toContainText('(3 items)');
  await meanwhile(request, 'stock', { [SHIRT]: 1 });
  await tap(more);
  await expect(total(page)).toContainText('(2 items)');
  await meanwhile(request, 'stock', { [SHIRT]: 50 });

  await tap(shirt.getByRole('button', { name: 'One less' }));
  // The checkout button is at the same position, behind the dialog. The second tap must not hit it.
  await tapTwice(page.getByTestId('button-remove-cart'));
  await expect(page).toHaveURL(/CartScreen/);
  await expect(shirt).toBeHidden();
  await expect(total(page)).toContainText('(1 item)');

  await context.setOffline(true);
  await meanwhile(request, 'bag', { customer, sku: DRESS, quantity: 2 });
  await context.setOffline(false);
  await expect(total(page)).toContainText('(2 items)');
});

test('the actions of a product in the bag can be opened by mouse and by keyboard', async ({ page, request }) => {
  await page.goto(address('tovrinCA'));
  await openBag(page, request, OTHER_SHIRT);
  const line = lineOf(page, OTHER_SHIRT);
  // Waits until the page has stopped sliding in.
  await line.click({ trial: true });
  const box = (await line.boundingBox())!;
  // Starts the drag on the picture, which would open the product if it were clicked.
  await page.mouse.move(box.x + 115, box.y + 60);
  await page.mouse.down();
  await page.mouse.move(box.x + 5, box.y + 60, { steps: 12 });
  await page.mouse.up();
  await tap(page.getByRole('button', { name: 'Delete' }));
  await tap(page.getByTestId('button-remove-cart'));
  await expect(lineOf(page, OTHER_SHIRT)).toBeHidden();

  await lineOf(page, DRESS).getByRole('button', { name: 'More actions' }).press('Enter');
  await expect(page.getByRole('button', { name: 'Wishlist', exact: true })).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await tap(page.getByTestId('button-remove-cart'));
  await expect(page.getByText('Looks like your bag is empty!')).toBeVisible();
  await expect(total(page)).toBeHidden();
});
