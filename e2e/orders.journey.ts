import { expect, test } from '@playwright/test';

import { address } from './builds';
import { onTop } from './onTop';
import { signInWith } from './signInWith';

test('a member finds an older order, follows its parcel, keeps a picture of the receipt and shows its barcode', async ({
  page,
}) => {
  await page.goto(address('tovrinCA'));
  // Reads only: others may be signed in as the same customer.
  await signInWith(page, 'tier2@example.com');
  await expect(page).toHaveURL(/HomeScreen/);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByText('Orders', { exact: true }).click();

  const row = page.getByTestId('order_history_item_details');
  await expect(row.first()).toContainText('IN PROGRESS');
  // Pages arrive while the customer scrolls, down to the order from the former shop system.
  const oldest = row.filter({ hasText: '#30764' });
  await row.first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(oldest).toBeVisible({ timeout: 300 });
  }).toPass();

  const receipt = oldest.getByTestId('view_my_order_button');
  await receipt.press('Enter');
  const parcel = page.waitForEvent('popup');
  await page.getByTestId('track-parcel').click();
  await expect((await parcel).getByText('Delivered.')).toBeVisible();
  const picture = page.waitForEvent('download');
  await page.getByTestId('share-receipt').click();
  expect((await picture).suggestedFilename()).toBe('receipt.png');
  await page.getByTestId('receipt-barcode-button').click();
  await expect(page.getByTestId('barcode')).toHaveText(/^30764000\d{5}$/);

  // Back at the place in the list, by keyboard too.
  await onTop(page.getByLabel('Close')).click();
  await expect(receipt).toBeFocused();
});
