import { expect, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { enterAddress, enterCard } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { onTop } from './onTop';
import { signInWith } from './signInWith';
import { tap } from './tap';

test('a member earns points with an order, applies them to the next bag and removes them again', async ({
  page,
  request,
}) => {
  const customer = await newCustomer(request);
  const dock = page.getByTestId('cart_checkout');
  const fillBag = () =>
    request.post(`${sandboxAddress}/control/bag`, { data: { customer, sku: '10204003000', quantity: 2 } });
  const openBag = () => tap(onTop(page.getByLabel('Header bag button')));
  await request.post(`${sandboxAddress}/control/settings`, { data: { pointsAfterSeconds: 0 } });

  await fillBag();
  await page.goto(address('kestrineCA'));
  await signInWith(page, customer);
  await expect(page).toHaveURL(/HomeScreen/);
  await openBag();
  await tap(dock);
  await enterAddress(page);
  await tap(dock);
  await expect(page).toHaveURL(/ShippingScreen/);
  await tap(page.getByRole('radio', { name: 'Same day' }));
  await tap(dock);
  await expect(page).toHaveURL(/PaymentScreen/);
  await expect(page.getByTestId('redeem-points')).toHaveCount(0);
  await tap(page.getByRole('radio', { name: 'Credit Card' }));
  await tap(dock);
  await enterCard(page);
  await tap(page.getByTestId('payment-sheet-pay'));
  await expect(page.getByText('160 points')).toBeVisible();
  await expect(page.getByText(/^Same Day Delivery Orders placed after 3pm/).last()).toBeVisible();

  await tap(page.getByRole('button', { name: 'See my rewards' }));
  // 160 points for the order, 10 for the first sign-in in the app, and 10 for allowing notifications.
  await expect(page.getByTestId('loyalty-points')).toHaveText('180');
  await fillBag();
  await openBag();
  await tap(page.getByRole('button', { name: 'Apply $5 off (150 points)' }));
  await expect(page.getByTestId('points-applied')).toBeVisible();
  await expect(page.getByTestId('cart_total')).toContainText('$154.80');
  await tap(page.getByTestId('button-remove-points'));
  await expect(page.getByTestId('points-applied')).toHaveCount(0);
  await expect(page.getByTestId('cart_total')).toContainText('$159.80');
});
