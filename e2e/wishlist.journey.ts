import { expect, test } from '@playwright/test';

import { address } from './builds';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';

test('what is liked waits on the wishlist, goes into the bag in a size, and can be shown to others', async ({
  page,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  await signInWith(page, await newCustomer(request));
  await page.getByRole('tab', { name: 'Shop' }).click();
  await page.getByLabel('Shop Category - Dresses').click();
  await page.getByTestId('button-backdrop-notification-plp').click();
  const hearts = onTop(page.getByTestId('add_to_wish_list_button'));
  for (const place of [0, 1, 2]) {
    await hearts.nth(place).click();
    await expect(hearts.nth(place)).toHaveAttribute('aria-pressed', 'true');
  }

  // From the strip under the bag, in another colour.
  await onTop(page.getByLabel('Header bag button')).click();
  const tiles = page.getByTestId(/^wishlist-tile-/);
  await expect(tiles).toHaveCount(3);
  await tiles.first().click();
  const sheet = page.getByTestId('wishlist-item-window');
  const move = page.getByTestId('button-move-to-bag');
  await expect(move).toHaveText('SELECT SIZE');
  await sheet
    .getByRole('button', { name: /^Color/, pressed: false })
    .first()
    .click();
  await sheet
    .getByRole('button', { name: /^Size \w+$/ })
    .first()
    .click();
  await move.click();
  await expect(sheet).toBeHidden();
  await expect(page.getByTestId('cart_total')).toContainText('(1 item)');
  await expect(tiles).toHaveCount(2);

  // From the wishlist itself.
  await page.getByLabel('navigationBar_wishlist').click();
  await expect(page.getByText('2 items', { exact: true })).toBeVisible();
  const cards = page.getByTestId(/^wishlist-item-\d+$/);
  await cards.first().getByTestId('button-wishlist-item-actions').press('Enter');
  await page.getByRole('button', { name: 'MOVE TO BAG' }).click();
  await sheet
    .getByRole('button', { name: /^Size \w+$/ })
    .first()
    .click();
  await move.click();
  await expect(page.getByText('1 item', { exact: true })).toBeVisible();
  await expect(page.getByTestId('cart_total')).toBeHidden();

  await page.getByTestId('button-share-wishlist').click();
  await page.getByTestId('button-make-wishlist-public').click();
  await page.getByRole('button', { name: 'Cancel' }).click();

  await cards.first().getByTestId('button-wishlist-item-actions').press('Enter');
  await page.getByRole('button', { name: 'REMOVE' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Remove' }).click();
  await expect(page.getByText('No Items Added')).toBeVisible();
  await onTop(page.getByLabel(/^Back$|navigationbar_back_button/)).click();
  await expect(page.getByTestId('cart_total')).toContainText('(2 items)');
  await expect(page.getByText('Wishlist is empty!')).toBeVisible();
});
