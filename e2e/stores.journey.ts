import { expect, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { enterAddress, enterCard } from './checkoutSteps';
import { closeInvitation } from './closeInvitation';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { tapTwice } from './tapTwice';
import { typeInto } from './typeInto';

test('finds stores near the customer, around the centre of the moved map, and in a city chosen manually', async ({
  page,
}) => {
  await page.goto(address('kestrineCA'));
  await expect(page).toHaveURL(/AuthScreen/);
  await closeInvitation(page);
  await page.goto(address('kestrineCA'));
  const outside: string[] = [];
  page.on('request', (request) => {
    if (!/^(data|blob):|\/\/localhost:/.test(request.url())) outside.push(request.url());
  });
  await tap(page.getByRole('button', { name: 'Search', exact: true }));
  await tap(page.getByRole('button', { name: 'Find a store' }));
  // The connection returns while the question is open. The question must not appear a second time.
  await page.getByText('Allow', { exact: true }).waitFor();
  await page.evaluate('shopTest.offline()');
  await expect(page.getByText('Looks like you went offline')).toBeVisible();
  await page.evaluate('shopTest.online()');
  await expect(page.getByText('Looks like you went offline')).toBeHidden();
  await tap(page.getByText('Allow', { exact: true }));

  const cards = page.getByTestId('store_details');
  await expect(cards.first()).toContainText('Place Ville-Neuve');
  await expect(cards.first()).toContainText('10:00-9:00 pm');
  await expect(page.locator('.leaflet-tile-loaded').first()).toBeVisible();
  await tap(page.getByRole('button', { name: 'Place Ville-Neuve', exact: true }));
  await expect(page.locator('.leaflet-popup')).toHaveText('Place Ville-Neuve');

  // Move the map's view west from Montréal until the list contains a store in Ottawa.
  const map = (await page.getByTestId('map').boundingBox())!;
  const inOttawa = cards.filter({ hasText: 'Ottawa' });
  for (let pull = 0; pull < 12 && !(await inOttawa.count()); pull++) {
    await page.mouse.move(map.x + 60, map.y + 200);
    await page.mouse.down();
    await page.mouse.move(map.x + map.width - 10, map.y + 200, { steps: 5 });
    // Pause before the release. Otherwise the map would keep moving.
    await page.waitForTimeout(100);
    await page.mouse.up();
    // Give the list of stores time to change. Otherwise an unnecessary drag could move the map past Ottawa.
    await inOttawa
      .first()
      .waitFor({ timeout: 2000 })
      .catch(() => undefined);
  }
  await expect(cards.filter({ hasText: 'Canal Centre' })).toContainText('166 KM');

  // Close the map while it is still zooming. This must not cause an error.
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  await tap(page.getByRole('button', { name: 'Zoom in' }));
  // The next list has another button at the same position, which the second tap must not press.
  await tapTwice(page.getByRole('button', { name: 'Search Manually' }));
  await tap(page.getByRole('button', { name: 'Change Country' }));
  await tap(page.getByRole('button', { name: 'US' }));
  await tap(page.getByRole('button', { name: 'ME', exact: true }));
  await tap(page.getByRole('button', { name: 'Portland' }).last());
  await expect(cards).toHaveCount(1);
  await expect(cards).toContainText('Old Port Arcade');
  const [directions] = await Promise.all([
    page.waitForEvent('popup'),
    tap(page.getByRole('link', { name: 'GET DIRECTIONS' })),
  ]);
  await expect(directions.getByRole('heading')).toHaveText('26 Exchange St., Portland, ME, 04101');

  // Going back returns to the list of cities, not to the start of the manual search.
  await page.goBack();
  await expect(cards).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Portland' }).last()).toBeVisible();
  expect([...outside, ...errors]).toEqual([]);
});

test("a customer sees which stores have a size, and picks the order up at a store that isn't the nearest", async ({
  page,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  const customer = await newCustomer(request);
  await signInWith(page, customer);
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  await tap(page.getByLabel(/-Product$/).first());
  await tap(page.getByTestId('button-select-size-pdp'));
  const size = page.getByTestId(/^list-item-size-pdp-\d+-available$/).first();
  // Opens the store search immediately after choosing a size, while the footer is still moving.
  await size.press('Enter');
  await page.getByTestId('button-find-store-pdp').press('Enter');
  await typeInto(page.getByTestId('input-postal-code-pdp'), 'Toronto');
  await page.keyboard.press('Enter');
  await tapTwice(page.getByTestId('store-with-stock').filter({ hasText: 'Northview Centre' }));
  const details = page.getByTestId('store-information');
  await expect(details).toContainText('3401 Dufferin St.');
  // On a phone, content that is too wide would widen the whole page. The button that closes the sheet would then be
  // outside the screen.
  expect(await page.evaluate(() => document.documentElement.scrollWidth - window.innerWidth)).toBe(0);
  // A push message opens another product while the store's details are open.
  await page.evaluate(`shopTest.pushTap({ _od: 'kestrine://product/10284001', userInteraction: 1 })`);
  await expect(details).toBeHidden();
  await page.goBack();
  await tap(details.getByRole('button', { name: 'Close' }));
  await expect(details).toBeHidden();
  await tap(page.getByTestId('button-my-current-location-pdp'));
  await tap(page.getByText('Allow', { exact: true }));
  await expect(page.getByTestId('store-with-stock').first()).toContainText('Place Ville-Neuve');
  // Going back closes the list of stores, not the product.
  await page.goBack();
  await expect(page.getByTestId('store-with-stock')).toHaveCount(0);
  await expect(page.getByTestId('button-find-store-pdp')).toBeVisible();
  // Going back also closes a sheet that is still sliding up.
  await page.getByTestId('button-find-store-pdp').press('Enter');
  const field = page.getByTestId('input-postal-code-pdp');
  await expect(field).toBeAttached();
  await page.goBack();
  await expect(field).not.toBeAttached();

  await request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku: '10204003000', quantity: 1 } });
  await page.reload();
  await tap(onTop(page.getByLabel('Header bag button')));
  const dock = page.getByTestId('cart_checkout');
  await tap(dock);
  await enterAddress(page);
  await tap(dock);

  await tapTwice(page.getByRole('radio', { name: 'Pick up in store' }));
  const chooser = page.getByTestId('store-chooser');
  await typeInto(page.getByTestId('store-chooser-postal-code'), '');
  await expect(page.getByTestId('store-chooser-save')).toBeDisabled();
  await typeInto(page.getByTestId('store-chooser-postal-code'), 'h2j2k8');
  await expect(chooser.getByRole('heading')).toHaveText('3 results for H2J 2K8');
  await tap(chooser.getByRole('link', { name: 'Store info: Carrefour des Érables' }));
  await expect(details).toContainText('3035 boul. Le Carrefour');
  await tap(details.getByRole('button', { name: 'Close' }));
  await tap(page.getByTestId('store-chooser-current-location'));
  await tap(chooser.getByRole('radio', { name: 'Carrefour des Érables' }));
  await tapTwice(page.getByTestId('store-chooser-save'));
  await expect(page.getByText('Store: Carrefour des Érables')).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Pick up in store' })).toContainText('2-5 business days');
  await tap(dock);

  await tap(page.getByRole('radio', { name: 'Credit Card' }));
  await tap(dock);
  await enterCard(page);
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page.getByTestId('order-confirmation')).toContainText('3035 boul. Le Carrefour');
  await tap(page.getByRole('button', { name: 'SHOP', exact: true }));
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByText('Orders', { exact: true }));
  await expect(page.getByTestId('order_history_item_details')).toContainText('Pickup in store: Carrefour des Érables');
  await tap(page.getByTestId('view_my_order_button'));
  await expect(page.getByText('450-555-0117')).toBeVisible();
});
