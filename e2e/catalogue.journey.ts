import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { closeInvitation } from './closeInvitation';
import { onTop } from './onTop';
import { tap } from './tap';
import { typeInto } from './typeInto';

/** Skips the sign-in sheet, which opens on the very first app start only. */
async function enter(page: Page, build: Parameters<typeof address>[0], path?: string) {
  await closeInvitation(page);
  await page.goto(address(build, path));
  await expect(page).toHaveURL(/AuthScreen/);
  await page.goto(address(build, path));
}

const tiles = (page: Page) => page.locator('[aria-label$="-Product"]:visible');
const list = (page: Page) => page.locator('[data-testid=product-list]:visible');
const place = (page: Page) => list(page).evaluate((view) => view.scrollTop);

async function scrollBy(page: Page, distance: number) {
  await list(page).hover();
  for (let left = distance; left > 0; left -= 150) {
    await page.mouse.wheel(0, Math.min(left, 150));
    await page.waitForTimeout(20);
  }
}

test('a category loads all products while scrolling, and keeps its position after a product or tab was opened', async ({
  page,
}) => {
  await enter(page, 'kestrineCA');
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await expect(tiles(page).first()).toBeInViewport();
  // A tap beside the tip closes the tip, but must not open the product at this position.
  const tip = page.getByTestId('button-backdrop-notification-plp');
  await expect(tip).toBeVisible();
  await page.waitForTimeout(500);
  await page.touchscreen.tap(100, 250);
  await expect(tip).toBeHidden();
  await expect(page).toHaveURL(/CategoryScreen/);

  const starts: string[] = [];
  page.on('request', (request) =>
    starts.push(...(/product_search.*[?&](start=\d+)/.exec(request.url())?.slice(1) ?? [])),
  );
  await scrollBy(page, 1500);
  const before = await place(page);
  // Two quick taps on different products must open only one of them.
  await page.mouse.click(100, 420);
  await page.mouse.click(290, 420);
  await expect(page).toHaveURL(/ProductPage/);
  await expect(page.getByRole('tab', { name: 'Shop' })).toBeHidden();
  await page.goBack();
  await expect(page).toHaveURL(/CategoryScreen/);
  await expect.poll(() => place(page)).toBe(before);

  await tap(page.getByRole('tab', { name: 'Home' }));
  await expect(list(page)).toHaveCount(0);
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await expect(list(page)).toBeVisible();
  await expect.poll(() => place(page)).toBe(before);

  await expect(async () => {
    await scrollBy(page, 1200);
    expect(starts).toContain('start=20');
    await expect(page.getByTestId('list-item-product-pdp-24')).toBeInViewport({ timeout: 500 });
  }).toPass();
  expect(new Set(starts).size).toBe(starts.length);
});

test('searches in French, sorts all results and filters them', async ({ page }) => {
  await enter(page, 'tovrinCA', '/?lang=fr-CA');
  await tap(page.getByRole('tab', { name: 'Magasiner' }));
  await tap(page.getByLabel('Shop Category - Jeans'));
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  // A search isn't limited to the category: sorting the results must not re-apply the category filter.
  await tap(page.getByTestId('button-search'));
  const searches: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('product_search')) searches.push(new URL(request.url()).searchParams.get('q') ?? '');
  });
  await tap(page.getByRole('searchbox'));
  await page.keyboard.type('robe', { delay: 60 });
  await expect(page.getByTestId('search-suggestions')).toBeVisible();
  expect(searches).toEqual(['robe']);
  await page.keyboard.press('Enter');
  await expect(page.getByText('Afficher les résultats pour robe')).toBeVisible();

  const prices = () =>
    tiles(page)
      .locator('xpath=../..')
      .evaluateAll((shown) =>
        shown
          .slice(0, 4)
          .map((tile) => Number(/([\d ]+,\d\d)\$(?!.*\$)/s.exec(tile.textContent ?? '')?.[1]?.replace(',', '.'))),
      );
  await tap(page.getByTestId('button-sort-plp'));
  await tap(page.getByTestId('sort-price-high-to-low'));
  await expect(tiles(page).first()).toBeVisible();
  const expectDearestFirst = async () => {
    const shown = await prices();
    expect(shown).toHaveLength(4);
    expect(shown.every((price) => price > 0)).toBe(true);
    expect(shown).toEqual([...shown].sort((one, other) => other - one));
  };
  await expectDearestFirst();
  expect(await place(page)).toBe(0);

  await tap(page.getByTestId('button-filter-plp'));
  const apply = page.getByTestId('button-apply-filters').last();
  const whole = await apply.textContent();
  await tap(page.getByTestId('filter-c_refinementColor'));
  await tap(page.getByRole('checkbox', { name: 'Noir' }));
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await expect(apply).not.toHaveText(whole!);
  await expect(apply).toHaveText(/\d/);
  const count = Number(/\d+/.exec((await apply.textContent())!)![0]);

  // Remove the colour and choose it again while the connection is lost.
  await page.evaluate('shopTest.offline()');
  await page.context().setOffline(true);
  await tap(page.getByRole('checkbox', { name: 'Noir' }));
  await expect(apply).toHaveText(/^\D+$/);
  await tap(page.getByRole('checkbox', { name: 'Noir' }));
  await page.context().setOffline(false);
  await expect(apply).toContainText(String(count));
  await tap(apply);
  await expect(tiles(page)).toHaveCount(count);
  await expect(page.getByText('Afficher les résultats pour robe')).toBeVisible();
  await expectDearestFirst();

  await tap(page.getByTestId('button-filter-plp'));
  await page.evaluate('shopTest.offline()');
  await page.context().setOffline(true);
  await tap(page.getByTestId('button-clear-filters').last());
  await expect(apply).toHaveText(/^\D+$/);
  await page.context().setOffline(false);
  await expect(apply).toHaveText(whole!);
  await tap(apply);
  await expect(tiles(page).nth(count)).toBeAttached();
  await expectDearestFirst();

  // Going back from the search shows the category with its own products.
  await tap(onTop(page.getByTestId('navigationbar_back_button')));
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.goBack();
  await expect(onTop(page.getByTestId('category-title'))).toHaveText(/jeans/i);
  await expect(tiles(page).first()).toBeVisible();
});

test('shows each colour of a product with its own promotion', async ({ page }) => {
  await enter(page, 'kestrineCA');
  await tap(page.getByTestId('search-bar-home'));
  await typeInto(page.getByRole('searchbox'), 'quilted liner');
  await page.keyboard.press('Enter');
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  const promotion = onTop(page.getByText('Members save 20%'));
  await tap(promotion);
  await expect(list(page)).toHaveCount(0);
  await expect(promotion).toBeInViewport();
  await tap(page.getByTestId('list-item-color-pdp-1-available'));
  await expect(page.getByText('$132.99').last()).toBeInViewport();
  await expect(promotion).toHaveCount(0);
});

interface ShopTest {
  pushTap(data: object): void;
  openLink(url: string): void;
}
const tapMessage = (page: Page, link: string) =>
  page.evaluate((_od) => {
    (window as unknown as { shopTest: ShopTest }).shopTest.pushTap({ _od, userInteraction: 1 });
  }, link);
const openLink = (page: Page, link: string) =>
  page.evaluate((url) => (window as unknown as { shopTest: ShopTest }).shopTest.openLink(url), link);

test('the category of a tapped push message opens after a retry if the first request fails', async ({ page }) => {
  await enter(page, 'kestrineCA');
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await expect(page.getByLabel('Shop Category - Dresses')).toBeVisible();
  await page.route('**/shop/categories/**', (route) => route.abort());
  await tapMessage(page, 'kestrine://category/kst_dresses');
  await expect(page.getByTestId('list-retry')).toBeVisible();
  await page.unroute('**/shop/categories/**');
  await tap(page.getByTestId('list-retry'));
  await expect(tiles(page).first()).toBeVisible();
});

test('push messages and links open their category from any screen', async ({ page }) => {
  await enter(page, 'kestrineCA');
  const title = onTop(page.getByTestId('category-title'));
  const expectCategory = async (name: string, product: RegExp) => {
    await expect(title).toHaveText(name);
    await expect(tiles(page).first()).toBeVisible();
    await expect(tiles(page).first()).toHaveAttribute('aria-label', product);
  };

  await tap(page.getByTestId('search-bar-home'));
  await typeInto(page.getByRole('searchbox'), 'coat');
  await page.keyboard.press('Enter');
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await expectCategory('Dresses', /Dress/);
  await tap(page.getByRole('tab', { name: 'Home' }));

  await tapMessage(page, 'kestrine://category/kst_jeans');
  await expectCategory('Jeans', /Jeans/);
  await tapMessage(page, 'kestrine://category/kst_dresses');
  await expectCategory('Dresses', /Dress/);
  await tap(tiles(page).first());
  await expect(page).toHaveURL(/ProductPage/);
  await openLink(page, 'kestrine://category/kst_jeans');
  await expectCategory('Jeans', /Jeans/);

  // If two links are opened in a row, the app must end at the target of the later link, even if
  // that link is resolved first.
  await openLink(page, `${sandboxAddress}/web/kestrine/ca/kst_tops/`);
  await tapMessage(page, 'kestrine://category/kst_dresses');
  await expectCategory('Dresses', /Dress/);

  await tapMessage(page, 'kestrine://category/kst_no_more');
  await expect(page.getByText('Page not found')).toBeVisible();
  await expect(page).toHaveURL(/HomeScreen/);
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await expect(page).toHaveURL(/ShopCategoriesScreen/);
});
