import { expect, test } from '@playwright/test';

import { address } from './builds';
import { closeInvitation } from './closeInvitation';

test('finds stores around the customer, where the map is moved, and in a city chosen by hand', async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await expect(page).toHaveURL(/AuthScreen/);
  await closeInvitation(page);
  await page.goto(address('kestrineCA'));
  const outside: string[] = [];
  page.on('request', (request) => {
    if (!/^(data|blob):|\/\/localhost:/.test(request.url())) outside.push(request.url());
  });
  await page.getByRole('button', { name: 'KESTRINE', exact: true }).click();
  await page.getByRole('button', { name: 'Find a store' }).click();
  await page.getByText('Allow', { exact: true }).click();

  const cards = page.getByTestId('store_details');
  await expect(cards.first()).toContainText('Place Ville-Neuve');
  await expect(cards.first()).toContainText('10:00-9:00 pm');
  await expect(page.locator('.leaflet-tile-loaded').first()).toBeVisible();
  await page.getByRole('button', { name: 'Place Ville-Neuve', exact: true }).click();
  await expect(page.locator('.leaflet-popup')).toHaveText('Place Ville-Neuve');

  // From Montréal to the west, until Ottawa is in the middle.
  const map = (await page.getByTestId('map').boundingBox())!;
  const inOttawa = cards.filter({ hasText: 'Ottawa' });
  for (let pull = 0; pull < 12 && !(await inOttawa.count()); pull++) {
    await page.mouse.move(map.x + 60, map.y + 200);
    await page.mouse.down();
    await page.mouse.move(map.x + map.width - 10, map.y + 200, { steps: 5 });
    // A map that is let go while it moves flies on.
    await page.waitForTimeout(100);
    await page.mouse.up();
    // A pull too many would leave Ottawa behind.
    await inOttawa
      .first()
      .waitFor({ timeout: 2000 })
      .catch(() => undefined);
  }
  await expect(cards.filter({ hasText: 'Canal Centre' })).toContainText('166 KM');

  await page.getByRole('button', { name: 'Search Manually' }).click();
  await page.getByRole('button', { name: 'Change Country' }).click();
  await page.getByRole('button', { name: 'US' }).click();
  await page.getByRole('button', { name: 'ME', exact: true }).click();
  await page.getByRole('button', { name: 'Portland' }).last().click();
  await expect(cards).toHaveCount(1);
  await expect(cards).toContainText('Old Port Arcade');
  const [directions] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('link', { name: 'GET DIRECTIONS' }).click(),
  ]);
  await expect(directions.getByRole('heading')).toHaveText('26 Exchange St., Portland, ME, 04101');
  expect(outside).toEqual([]);
});
