/*
 * Checks how the app copes with an expired session, with two browser tabs that share a sign-in,
 * and with a version that must be updated. Expiry is staged in the browser by overwriting the
 * stored tokens, so a test signs in first, then arms the expiry, and the next tap or reload sets
 * it off. The tokens are in `localStorage`, which pages of one browser context share, and the test
 * with two tabs depends on that.
 */
import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';

async function signIn(page: Page, email: string) {
  await signInWith(page, email);
  // Waits for a text that only a signed-in customer sees, so that callers don't go on while the
  // sign-in is still running.
  await expect(page.getByText('First in line')).toBeVisible();
}

/**
 * Lets the session expire with the next tap or reload. If the session expired at once, a request that the app sends
 * before the tap could already sign the customer out.
 */
const endSession = (page: Page) =>
  page.evaluate(() => {
    const end = () => {
      // Both tokens must be spoilt. With a working refresh token, the app could fetch a new access
      // token and the session would go on.
      for (const key of ['SF_Authorization', 'SF_Authorization_Refresh']) localStorage.setItem(key, 'over');
    };
    // `capture` on the window runs `end` before the handlers of the tapped element. `once` counts
    // for each event separately: tokens from a new sign-in survive further taps, but a later
    // reload would still overwrite them.
    for (const event of ['pointerdown', 'pagehide']) addEventListener(event, end, { capture: true, once: true });
  });

async function signInUntilSessionEnds(page: Page) {
  await page.goto(address('kestrineCA'));
  await signIn(page, 'tier1@example.com');
  // Must come last: the taps and page loads of signing in would otherwise use up the listeners,
  // which also live only as long as the loaded page.
  await endSession(page);
}

test('the categories load even if the session has expired', async ({ page }) => {
  await signInUntilSessionEnds(page);
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await expect(page.getByLabel('Shop Category - Dresses')).toBeVisible();
});

test('the profile tab shows that the session has expired, and no error', async ({ page }) => {
  await signInUntilSessionEnds(page);
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await expect(page.getByText('Your session has ended. Please sign in again.')).toBeVisible();
  await expect(page).toHaveURL(/HomeScreen/);
  // Checked after the message has appeared. Earlier, the count could be zero just because nothing
  // had been shown yet.
  await expect(page.getByText('An error has occurred')).toHaveCount(0);
});

test('if the session expires before the checkout, the customer signs in again and keeps the bag', async ({
  page,
  request,
}) => {
  const customer = await newCustomer(request);
  // Fills the bag on the server before the app loads, so the item belongs to the customer and not
  // to this browser. That is why it can come back after the second sign-in.
  await request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku: '10204003000', quantity: 1 } });
  await page.goto(address('kestrineCA'));
  await signIn(page, customer);
  await tap(onTop(page.getByLabel('Header bag button')));
  await expect(page.getByTestId('cart_total')).toContainText('(1 item)');
  await endSession(page);
  await tap(page.getByTestId('cart_checkout'));
  const message = page.getByText('Your session has ended. Please sign in again.');
  await expect(message).toBeVisible();
  await signIn(page, customer);
  await expect(message).toHaveCount(0);
  await expect(onTop(page.getByLabel('Header bag button'))).toHaveText('1');
});

test('the app starts for a guest if the session has expired since the last launch', async ({ page }) => {
  await signInUntilSessionEnds(page);
  // Leaving the page fires `pagehide`, so the spoilt tokens are already stored when the app starts
  // again.
  await page.reload();
  await expect(page.getByTestId('home-carousel-dot-1')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Profile' }).getByText('PR', { exact: true })).toHaveCount(0);
  await expect(page.getByText('First in line')).toHaveCount(0);
});

test('signing in or out also applies to the other browser tab, and a token refresh keeps both tabs signed in', async ({
  page,
  context,
}) => {
  const initials = (tab: Page) => onTop(tab.getByRole('tab', { name: 'Profile' })).getByText('PR', { exact: true });
  const returnTo = (tab: Page) => tab.evaluate('shopTest.background(); shopTest.foreground()');
  await page.goto(address('kestrineCA'));
  await expect(page.getByTestId('input-email-sign-in-form')).toBeVisible();
  // Opened in the same context, and while the customer is still a guest, so this tab has to learn
  // of the sign-in later.
  const other = await context.newPage();
  await other.goto(address('kestrineCA'));
  await expect(other.getByTestId('home-carousel-dot-1')).toBeVisible();
  await signIn(page, 'tier1@example.com');
  await returnTo(other);
  await expect(initials(other)).toBeVisible();

  // Both browser tabs now need a new access token. Only one tab may refresh it: a refresh token works only once.
  await page.evaluate(() => localStorage.setItem('SF_Authorization', 'expired'));
  // Taps in both tabs at the same time. One after the other, the first tab could finish its
  // refresh before the second tab needed a token.
  await Promise.all([page, other].map((tab) => tap(onTop(tab.getByRole('tab', { name: 'Shop' })))));
  for (const tab of [page, other]) {
    await expect(tab.getByLabel('Shop Category - Dresses')).toBeVisible();
    await expect(initials(tab)).toBeVisible();
  }

  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByTestId('ProfileLogout'));
  await tap(page.getByRole('button', { name: 'OK', exact: true }));
  // Waits until signing out has removed the stored owner. If the other tab returned sooner, it
  // could still find the old session.
  await page.waitForFunction(() => !localStorage.getItem('NODELETE_sessionOwner'));
  await returnTo(other);
  await expect(initials(other)).toHaveCount(0);
  await expect(other.getByTestId('home-carousel-dot-1')).toBeVisible();
});

test('an app version that is no longer supported shows the update screen, even at the first launch', async ({
  page,
}) => {
  // Set up before the page loads, so that a check made during the launch gets this answer too. The
  // header lets the app read the answer across origins.
  await page.route('**/check-for-update-mobile-app', (route) =>
    route.fulfill({ json: { shouldForceUpdate: true }, headers: { 'access-control-allow-origin': '*' } }),
  );
  await page.goto(address('kestrineCA'));
  const update = page.getByRole('button', { name: 'UPDATE' });
  await expect(update).toBeVisible();
  // Fails if an overlay covers the screen and intercepts the tap.
  await update.click({ trial: true });
  await expect(page.getByTestId('input-email-sign-in-form')).toHaveCount(0);
});
