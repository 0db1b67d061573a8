import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { tapTwice } from './tapTwice';

test.beforeEach(async ({ page }) => {
  // The first list that is opened explains the wishlist.
  const tip = page.getByTestId('button-backdrop-notification-plp');
  await page.addLocatorHandler(tip, () => tip.click());
});

async function openProduct(page: Page) {
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await tap(page.locator('[aria-label$="-Product"]:visible').first());
  await expect(page).toHaveURL(/ProductPage/);
  await expect(page.getByRole('tab', { name: 'Shop' })).toBeHidden();
}

test('a second quick tap never reaches the screen below the one that closes', async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await expect(page).toHaveURL(/AuthScreen/);
  // The bag lies under the ×, and leads a guest to the sign-in again.
  const close = page.getByTestId('button-close');
  await tapTwice(close);
  await expect(page).toHaveURL(/HomeScreen/);

  await openProduct(page);
  await tapTwice(page.getByTestId('navigationbar_back_button').last());
  await expect(page).toHaveURL(/CategoryScreen/);
});

test('a second quick tap never reaches the tab to which an arrow has led back', async ({ page }) => {
  await page.goto(address('kestrineCA'));
  await signInWith(page, 'tier2@example.com');
  await expect(page).toHaveURL(/HomeScreen/);
  await tap(page.getByRole('tab', { name: 'Rewards' }));
  // The search lies under the arrow.
  await tapTwice(onTop(page.getByTestId('navigationbar_back_button')));
  await expect(page).toHaveURL(/HomeScreen/);
});

/** From a tab on, each button leads to the next screen. */
const WAYS: [tab: string, ...steps: [button: string | RegExp, leadsTo: string][]][] = [
  ['Home', ['search-bar-home', 'SearchScreen']],
  ['Home', [/^home-product-/, 'ProductPage'], ['header-button-bag-pdp', 'CartScreen']],
  ['Shop', ['list-item-category-2', 'CategoryScreen'], ['button-sort-plp', 'PLPSortScreen']],
  ['Shop', ['list-item-category-2', 'CategoryScreen'], ['button-category-title', 'SubCategoriesScreen']],
  ['Shop', ['list-item-category-2', 'CategoryScreen'], ['button-filter-plp', 'PLPFilterScreen']],
  ['Rewards', ['loyalty-to-benefits', 'AccountScreen'], ['reward-birthday', 'RedeemYourBirthdayGift']],
  ['Profile', ['OrderHistoryScreen', 'OrderHistoryScreen']],
  ['Profile', ['WishlistScreen', 'WishlistScreen']],
  ['Profile', ['AccountSettingsScreen', 'AccountSettingsScreen']],
  ['Profile', ['PaymentInfoScreen', 'PaymentInfoScreen']],
  ['Profile', ['AddressBookScreen', 'AddressBookScreen']],
  ['Profile', ['CustomerID', 'CustomerIDScreen']],
  ['Profile', ['HelpScreen', 'HelpScreen']],
];

test('a second quick tap never reaches the screen that has just come', async ({ page }) => {
  test.setTimeout(180_000);
  await page.goto(address('tovrinCA'));
  await signInWith(page, 'tier3@example.com');
  await expect(page).toHaveURL(/HomeScreen/);
  for (const [tab, ...steps] of WAYS) {
    const start = onTop(page.getByRole('tab', { name: tab }));
    await tap(start);
    for (const [button, leadsTo] of steps) {
      await tapTwice(onTop(page.getByTestId(button)).first());
      await expect(page).toHaveURL(new RegExp(`screen=${leadsTo}(%2F|$)`));
      // Neither a question nor a picture that fills the page.
      await expect(page.getByRole('dialog')).toHaveCount(0);
    }
    while (!(await start.isVisible())) {
      await page.goBack();
      await page.waitForTimeout(500);
    }
  }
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
  const invitation = page.locator('[role=dialog][aria-modal=true]');
  await expect(invitation).toBeVisible();
  await page.goBack();
  await expect(invitation).toBeHidden();
  await openProduct(page);
  // A picture that fills the page makes way for the product.
  const bag = page.getByTestId('header-button-bag-pdp');
  await tap(page.getByTestId('product_carousel'));
  await expect(bag).toBeHidden();
  await page.goBack();
  await expect(bag).toBeVisible();
  // With it the sheet comes up again.
  await expect(onTop(page.getByLabel(/^Color /)).first()).toBeInViewport();
  for (const screen of [/CategoryScreen/, /ShopCategoriesScreen/, /HomeScreen/]) {
    await page.goBack();
    await expect(page).toHaveURL(screen);
  }

  // A first page that was opened leads out of the app, not round in circles.
  await tap(page.getByRole('tab', { name: 'Rewards' }));
  await expect(page).toHaveURL(/AccountScreen/);
  await tap(page.getByRole('tab', { name: 'Home' }));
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
  const refused: Promise<unknown>[] = [];
  await page.route('**/routes-*.js', (route) => {
    refused.push(page.waitForEvent('requestfailed', (request) => request === route.request()));
    return route.abort();
  });
  await page.goto(address('kestrineCA'));
  const retry = page.getByRole('button', { name: 'Refresh' });
  await expect(retry).toBeVisible();
  await page.unroute('**/routes-*.js');
  // The page also asks ahead, when it has nothing to do: the press would share the end of a request that is still open.
  await Promise.all(refused);
  // By key, since the sheet may still be on its way up: on a busy machine it slips away under a mouse.
  await retry.press('Enter');
  await expect(page.getByTestId('input-email-sign-in-form')).toBeVisible();
});
