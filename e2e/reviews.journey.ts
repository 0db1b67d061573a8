/*
 * Drives a product's customer reviews in a real browser: searching, sorting, translating, voting,
 * and browsing photos. Each test begins with the same helper, which loads the product, presses the
 * stars and returns only when the search field is on the screen, so the steps after it can rely on
 * an open sheet. The locators are looked up again at each use, so one constant can stand for
 * different reviews before and after a search.
 */
import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { tap } from './tap';
import { tapTwice } from './tapTwice';
import { typeInto } from './typeInto';

/** Opens a product by a link, and then its reviews. */
async function openReviews(
  page: Page,
  build: 'kestrineCA' | 'tovrinCA',
  productId: string,
  { query = '', press = tap } = {},
) {
  const brand = build === 'tovrinCA' ? 'tovrin' : 'kestrine';
  const link = `${sandboxAddress}/web/${brand}/ca/p/some-name/${productId}.html`;
  // The encoding keeps the whole link a single value of the `link` parameter. `query` is appended
  // as it is, so it must begin with an ampersand, as `&lang=fr-CA` does.
  await page.goto(address(build, `/?link=${encodeURIComponent(link)}${query}`));
  await press(page.getByRole('button', { name: /^(Reviews|Évaluations)$/ }).first());
  // Being in the page isn't enough: the sheet must also have scrolled to the reviews. The test of
  // the second tap has no other check than this one.
  await expect(page.getByTestId('review-search')).toBeInViewport();
}

test('the stars open the reviews, which can be searched, sorted, translated and voted on', async ({ page }) => {
  await openReviews(page, 'kestrineCA', '10264007');
  const reviews = page.getByTestId('review');
  await expect(reviews).toHaveCount(5);

  await tap(page.getByTestId('review-sort'));
  await tap(page.getByText('Lowest to Highest Rating'));
  await expect(reviews.first().getByLabel('1 out of 5 stars')).toBeVisible();

  // Scrolls the field into view, as a phone's browser does when the keyboard opens. The sheet must return to its place.
  const stars = page.getByRole('button', { name: 'Reviews' }).first();
  const before = await stars.boundingBox();
  await tap(page.getByTestId('review-search'));
  await page.getByTestId('review-search').evaluate((field) => field.scrollIntoView({ block: 'center' }));
  // Compares position and size with the values from before the field got the focus, and repeats
  // this because the sheet may need time to move back.
  await expect.poll(() => stars.boundingBox()).toEqual(before);

  await typeInto(page.getByTestId('review-search'), 'déjà');
  await page.keyboard.press('Enter');
  await expect(page.getByText(/^\d+ search results?$/)).toBeVisible();
  // Means the first search result for now. Once the search is cleared, the same locator finds the
  // first review of the full list, which then gets the vote and the report.
  const first = reviews.first();
  await tap(first.getByRole('button', { name: 'Translate with Google' }));
  await tap(first.getByRole('button', { name: 'Show original review' }));
  await expect(first).toContainText('déjà');

  // No Enter follows: emptying the field must be enough to end the search.
  await typeInto(page.getByTestId('review-search'), '');
  await expect(page.getByText(/^\d+ search results?$/)).toBeHidden();
  await tap(page.getByTestId('load-more-reviews'));
  await expect(reviews).toHaveCount(10);

  await tap(first.getByTestId('helpful'));
  await expect(first.getByTestId('helpful')).toHaveText('1');
  await tap(first.getByRole('button', { name: 'Report' }));
  await expect(first.getByText('Reported')).toBeVisible();
});

test('the reviews keep their search after another product was opened', async ({ page }) => {
  await openReviews(page, 'kestrineCA', '10264007');
  await typeInto(page.getByTestId('review-search'), 'déjà');
  await page.keyboard.press('Enter');
  const found = page.getByText(/^\d+ search results?$/);
  await expect(found).toBeVisible();

  await page.evaluate(`shopTest.pushTap({ _od: 'kestrine://product/10284001', userInteraction: 1 })`);
  await expect(page).toHaveURL(/10284001/);
  await expect(page.getByTestId('review-search').last()).toHaveValue('');
  // Starts listening before going back. A request sent before the listener exists would be missed,
  // and the test would wait until it times out.
  const listedAgain = page.waitForRequest(/bvGetRatings.*10264007/);
  await page.goBack();
  expect(new URL((await listedAgain).url()).searchParams.get('keyword')).toBe('déjà');
  await expect(found).toBeVisible();
  // The sheet with the reviews is still open.
  const stars = page.getByRole('button', { name: 'Reviews' }).first();
  await expect.poll(async () => (await stars.boundingBox())?.y).toBeLessThan(200);
});

test('tapping the stars scrolls to the reviews even if the content above them loads later', async ({ page }) => {
  // The promise runs its callback at once, so `release` is already the real resolver when the
  // route below is set up. All held requests wait for this one promise.
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route(/\/recommendations|\/personalization/, async (route) => {
    await released;
    await route.continue();
  });
  await openReviews(page, 'kestrineCA', '10264007');
  // The stars have already scrolled to the reviews here, so the content above arrives afterwards
  // and could push them down.
  release();
  await expect(page.getByText('Selected for you').first()).toBeAttached();
  const place = async () => (await page.getByTestId('reviews').boundingBox())?.y;
  await expect.poll(place).toBeLessThan(200);
  // The lower limit catches a sheet that scrolled too far. A top edge at 150 passes both checks;
  // 250 or 50 fails one.
  await expect.poll(place).toBeGreaterThan(100);
});

test('a second tap on the stars is ignored while the page scrolls to the reviews', async ({ page }) => {
  // The second tap comes while the sheet opens, just before the sheet scrolls, or when the sheet starts to scroll.
  for (const gap of [250, 500, 'scroll'] as const) {
    await openReviews(page, 'kestrineCA', '10264007', { press: (stars) => tapTwice(stars, gap) });
  }
});

test("customers' photos open full-screen and can be browsed", async ({ page }) => {
  await openReviews(page, 'tovrinCA', '20254003', { query: '&lang=fr-CA' });
  await tap(page.getByTestId('review-photo').nth(1));
  const photos = page.getByTestId('review-photos');
  // `nth(1)` counts from 0 and the attribute from 1, so the second photo gives `2`. Going back
  // twice leads from 2 to 1 and then round to the last photo.
  await expect(photos).toHaveAttribute('aria-valuenow', '2');
  await tap(page.getByRole('button', { name: 'Photo précédente' }));
  await tap(page.getByRole('button', { name: 'Photo précédente' }));
  await expect(photos).toHaveAttribute('aria-valuenow', (await photos.getAttribute('aria-valuemax')) ?? '');
  await tap(page.getByTestId('button-close').last());
  await expect(photos).toBeHidden();
});
