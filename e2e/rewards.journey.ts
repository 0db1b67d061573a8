/*
 * Follows one customer through the rewards tab: from guest to signed-in member, then to the points
 * for an e-mail subscription. The steps build on each other, because the balance read after
 * signing in is the base for the check at the end. The customer is created for this test, since
 * subscribing changes the balance and marks that way to earn as completed.
 */
import { expect, test } from '@playwright/test';

import { address } from './builds';
import { newCustomer } from './newCustomer';
import { signInWith } from './signInWith';
import { tap } from './tap';

test('a guest signs in on the rewards tab, opens the barcode and earns points by subscribing to e-mails', async ({
  page,
  request,
}) => {
  const customer = await newCustomer(request);
  await page.goto(address('tovrinCA'));
  await page.getByTestId('button-close').press('Enter');
  await tap(page.getByRole('tab', { name: 'Rewards' }));
  const place = page.getByTestId('loyalty-page');
  // Opens a question whose answer contains a link to the benefits.
  await tap(page.getByRole('button', { name: 'What benefits do I get as a member?' }));
  await tap(page.getByRole('link', { name: 'Loyalty Program’s Landing Page' }));
  await expect(page.getByRole('heading', { name: 'Tovrin Halcyra Benefits' })).toBeInViewport();
  // Returns to the top, so that the later check of the same heading depends on the tap on
  // `loyalty-to-benefits` and not on an old scroll position.
  await place.evaluate((view) => view.scrollTo(0, 0));
  await tap(page.getByTestId('loyalty-sign-in'));
  await signInWith(page, customer);

  await tap(page.getByTestId('loyalty-member-code'));
  await expect(page.getByTestId('barcode')).toHaveText(/^\d{14}$/);
  await tap(page.getByRole('button', { name: 'Close' }));
  await expect(page.getByTestId('barcode')).toBeHidden();

  const points = page.getByTestId('loyalty-points');
  // Read before subscribing. The text must be a plain number: 40 becomes 50 below, whereas a text
  // with a unit would give `NaN`.
  const before = Number(await points.textContent());
  await tap(page.getByTestId('loyalty-to-benefits'));
  await expect(page.getByRole('heading', { name: 'Tovrin Halcyra Benefits' })).toBeInViewport();
  await place.evaluate((view) => view.scrollTo(0, 0));
  await tap(page.getByTestId('loyalty-to-earnPoints'));
  const subscribing = page.getByTestId('way-to-earn-Subscribe');
  await expect(subscribing).toBeInViewport();
  await tap(subscribing);
  // The button must stay disabled until the customer has ticked the consent.
  await expect(page.getByTestId('loyalty-email-subscribe')).toBeDisabled();
  await tap(page.getByTestId('loyalty-email-consent'));
  await tap(page.getByTestId('loyalty-email-subscribe'));
  await expect(page.getByRole('status')).toContainText('officially subscribed');
  await tap(page.getByRole('button', { name: 'Close' }));
  await expect(subscribing).toContainText('Completed');
  await expect(points).toHaveText(String(before + 10));

  await tap(page.getByRole('link', { name: 'Points history' }));
  await expect(page.getByText('Subscribed to Tovrin Emails')).toBeVisible();
  await expect(page.getByText('+ 10 pts').first()).toBeVisible();
});
