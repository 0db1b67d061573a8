import { expect, test } from '@playwright/test';

import { address } from './builds';
import { newCustomer } from './newCustomer';
import { signInWith } from './signInWith';

test('a guest joins in from the rewards tab, shows the code for the till and earns points with a consent', async ({
  page,
  request,
}) => {
  const customer = await newCustomer(request);
  await page.goto(address('tovrinCA'));
  await page.getByTestId('button-close').press('Enter');
  await page.getByRole('tab', { name: 'Rewards' }).click();
  const place = page.getByTestId('loyalty-page');
  // An answer leads to the benefits.
  await page.getByRole('button', { name: 'What benefits do I get as a member?' }).click();
  await page.getByRole('link', { name: 'Loyalty Program’s Landing Page' }).click();
  await expect(page.getByRole('heading', { name: 'Tovrin Halcyra Benefits' })).toBeInViewport();
  await place.evaluate((view) => view.scrollTo(0, 0));
  await page.getByTestId('loyalty-sign-in').click();
  await signInWith(page, customer);

  await page.getByTestId('loyalty-member-code').click();
  await expect(page.getByTestId('barcode')).toHaveText(/^\d{14}$/);
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByTestId('barcode')).toBeHidden();

  const points = page.getByTestId('loyalty-points');
  const before = Number(await points.textContent());
  await page.getByTestId('loyalty-to-benefits').click();
  await expect(page.getByRole('heading', { name: 'Tovrin Halcyra Benefits' })).toBeInViewport();
  await place.evaluate((view) => view.scrollTo(0, 0));
  await page.getByTestId('loyalty-to-earnPoints').click();
  const subscribing = page.getByTestId('way-to-earn-Subscribe');
  await expect(subscribing).toBeInViewport();
  await subscribing.click();
  await expect(page.getByTestId('loyalty-email-subscribe')).toBeDisabled();
  await page.getByTestId('loyalty-email-consent').click();
  await page.getByTestId('loyalty-email-subscribe').click();
  await expect(page.getByRole('status')).toContainText('officially subscribed');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(subscribing).toContainText('Completed');
  await expect(points).toHaveText(String(before + 10));

  await page.getByRole('link', { name: 'Points history' }).click();
  await expect(page.getByText('Subscribed to Tovrin Emails')).toBeVisible();
  await expect(page.getByText('+ 10 pts').first()).toBeVisible();
});
