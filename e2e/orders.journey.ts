import { expect, test } from '@playwright/test';

import { address } from './builds';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';

test('a member finds an old order, tracks its parcel, saves the receipt as a picture and opens its barcode', async ({
  page,
}) => {
  await page.goto(address('tovrinCA'));
  // This journey must not change data, since other journeys may use the same customer.
  await signInWith(page, 'tier2@example.com');
  await expect(page).toHaveURL(/HomeScreen/);
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByText('Orders', { exact: true }));

  const row = page.getByTestId('order_history_item_details');
  await expect(row.first()).toContainText('IN PROGRESS');
  // The list loads more orders while the customer scrolls. Its last order comes from the previous shop system.
  const oldest = row.filter({ hasText: '#30764' });
  await row.first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(oldest).toBeVisible({ timeout: 300 });
  }).toPass();
  // Tab and screen readers follow the order in the document, not the visible order.
  const tops = await row.evaluateAll((rows) => rows.map((order) => order.getBoundingClientRect().top));
  expect(tops).toEqual([...tops].sort((one, other) => one - other));

  const receipt = oldest.getByTestId('view_my_order_button');
  await receipt.press('Enter');
  const parcel = page.waitForEvent('popup');
  await tap(page.getByTestId('track-parcel'));
  await expect((await parcel).getByText('Delivered.')).toBeVisible();
  const picture = page.waitForEvent('download');
  await tap(page.getByTestId('share-receipt'));
  expect((await picture).suggestedFilename()).toBe('receipt.png');
  await tap(page.getByTestId('receipt-barcode-button'));
  await expect(page.getByTestId('barcode')).toHaveText(/^30764000\d{5}$/);

  // Closing the receipt returns the keyboard focus to the order in the list.
  await tap(onTop(page.getByLabel('Close')));
  await expect(receipt).toBeFocused();
});
