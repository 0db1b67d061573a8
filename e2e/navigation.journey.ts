import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';

/** Two quick taps on the same place of the window, whatever the first one brings to light there. */
async function tapTwice(page: Page, target: ReturnType<Page['locator']>) {
  const box = await target.boundingBox();
  if (!box) throw new Error('Nothing to tap');
  // From within the page: on a busy machine the second tap of a test's mouse comes when all is over.
  await page.evaluate(
    async ([x, y]) => {
      const tap = () => document.elementFromPoint(x, y)?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
      tap();
      await new Promise((resolve) => setTimeout(resolve, 120));
      tap();
    },
    [box.x + box.width / 2, box.y + box.height / 2] as const,
  );
  // Long enough for what the second tap might have opened.
  await page.waitForTimeout(800);
}

test.beforeEach(async ({ page }) => {
  // The first list that is opened explains the wishlist.
  const tip = page.getByTestId('button-backdrop-notification-plp');
  await page.addLocatorHandler(tip, () => tip.click());
});

async function openProduct(page: Page) {
  await page.getByRole('tab', { name: 'Shop' }).click();
  await page.getByLabel('Shop Category - Dresses').click();
  await page.locator('[aria-label$="-Product"]:visible').first().click();
  await expect(page).toHaveURL(/ProductPage/);
  await expect(page.getByRole('tab', { name: 'Shop' })).toBeHidden();
}

test('a second quick tap never reaches the screen below the one that closes', async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await expect(page).toHaveURL(/AuthScreen/);
  // The bag lies under the ×, and leads a guest to the sign-in again.
  const close = page.getByTestId('button-close');
  await close.click({ trial: true });
  await tapTwice(page, close);
  await expect(page).toHaveURL(/HomeScreen/);

  await openProduct(page);
  await tapTwice(page, page.getByTestId('navigationbar_back_button').last());
  await expect(page).toHaveURL(/CategoryScreen/);
});

test("the browser's back button does what the arrow does, also after a reload and a link", async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await expect(page).toHaveURL(/AuthScreen/);
  await page.goBack();
  await expect(page).toHaveURL(/HomeScreen/);

  await openProduct(page);
  await page.reload();
  await expect(page).toHaveURL(/HomeScreen/);
  // Guests are invited to the rewards programme at each start.
  await page.getByTestId('button-close').click();
  await openProduct(page);
  for (const screen of [/CategoryScreen/, /ShopCategoriesScreen/, /HomeScreen/]) {
    await page.goBack();
    await expect(page).toHaveURL(screen);
  }

  // A first page that was opened leads out of the app, not round in circles.
  await page.getByRole('tab', { name: 'Rewards' }).click();
  await expect(page).toHaveURL(/AccountScreen/);
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.goBack();
  await expect(page).toHaveURL(/AccountScreen/);
  await page.evaluate(() => window.history.back());
  await expect(page).toHaveURL('about:blank');

  const link = `${sandboxAddress}/web/kestrine/ca/p/some-name/10124015.html`;
  await page.goto(address('kestrineCA', `/?link=${encodeURIComponent(link)}`));
  await expect(page).toHaveURL(/ProductPage/);
  await page.waitForTimeout(600);
  // The arrow of a linked product leads to the start.
  await page.goBack();
  await expect(page).toHaveURL(/HomeScreen/);
});

test('a screen that could not be loaded is there at the next try', async ({ page }) => {
  await page.route('**/routes-*.js', (route) => route.abort());
  await page.goto(address('kestrineCA'));
  const retry = page.getByRole('button', { name: 'Refresh' });
  await expect(retry).toBeVisible();
  await page.unroute('**/routes-*.js');
  await retry.click();
  await expect(page.getByTestId('input-email-sign-in-form')).toBeVisible();
});
