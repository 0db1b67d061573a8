import { expect, test } from '@playwright/test';

import { address } from './builds';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';

test('products on the wishlist can be moved to the bag in a chosen size, and the wishlist can be shared', async ({
  page,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  await signInWith(page, await newCustomer(request));
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  const hearts = onTop(page.getByTestId('add_to_wish_list_button'));
  for (const place of [0, 1, 2, 3]) {
    await tap(hearts.nth(place));
    await expect(hearts.nth(place)).toHaveAttribute('aria-pressed', 'true');
  }

  // Below the bag is a row with the products on the wishlist. Moves one of them to the bag, in another colour.
  await tap(onTop(page.getByLabel('Header bag button')));
  const tiles = page.getByTestId(/^wishlist-tile-/);
  await expect(tiles).toHaveCount(4);
  await tap(tiles.first());
  const sheet = page.getByTestId('wishlist-item-window');
  const move = page.getByTestId('button-move-to-bag');
  await expect(move).toHaveText('SELECT SIZE');
  await tap(sheet.getByRole('button', { name: /^Color/, pressed: false }).first());
  await tap(sheet.getByRole('button', { name: /^Size \w+$/ }).first());
  await tap(move);
  await expect(sheet).toBeHidden();
  await expect(page.getByTestId('cart_total')).toContainText('(1 item)');
  await expect(tiles).toHaveCount(3);

  // Moves a product from the wishlist screen into the bag.
  await tap(page.getByLabel('navigationBar_wishlist'));
  await expect(page.getByText('3 items', { exact: true })).toBeVisible();
  const cards = page.getByTestId(/^wishlist-item-\d+$/);
  await cards.first().getByTestId('button-wishlist-item-actions').press('Enter');
  await tap(page.getByRole('button', { name: 'MOVE TO BAG' }));
  await tap(sheet.getByRole('button', { name: /^Size \w+$/ }).first());
  await tap(move);
  await expect(page.getByText('2 items', { exact: true })).toBeVisible();
  await expect(page.getByTestId('cart_total')).toBeHidden();

  await tap(page.getByTestId('button-share-wishlist'));
  await tap(page.getByTestId('button-make-wishlist-public'));
  await tap(page.getByRole('button', { name: 'Cancel' }));

  const removeFirst = async () => {
    await cards.first().getByTestId('button-wishlist-item-actions').press('Enter');
    await tap(page.getByRole('button', { name: 'REMOVE' }));
    await tap(page.getByRole('alertdialog').getByRole('button', { name: 'Remove' }));
  };
  await removeFirst();
  await expect(cards).toHaveCount(1);
  await expect(cards.getByRole('button').first()).toBeFocused();
  await removeFirst();
  await expect(page.getByText('No Items Added')).toBeVisible();
  await tap(onTop(page.getByLabel(/^Back$|navigationbar_back_button/)));
  await expect(page.getByTestId('cart_total')).toContainText('(2 items)');
  await expect(page.getByText('Wishlist is empty!')).toBeVisible();
});
