import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { newCustomer } from './newCustomer';
import { signInWith } from './signInWith';

const foot = (page: Page) => page.getByTestId('button-add-to-bag-or-notify-me-pdp');

async function openDress(page: Page, name: string) {
  await page.getByRole('tab', { name: 'Shop' }).click();
  await page.getByLabel('Shop Category - Dresses').click();
  await page.getByTestId('button-backdrop-notification-plp').click();
  await page.getByLabel(`${name}-Product`).first().click();
  await page.getByTestId('button-select-size-pdp').click();
}

test('a guest keeps the chosen size with another colour, and has that colour in the bag after signing in', async ({
  page,
  request,
}) => {
  await page.goto(address('kestrineCA'));
  await page.getByTestId('button-close').press('Enter');
  await openDress(page, 'Polka Dot Tea Dress');
  const size = page.getByRole('button', { name: 'Size XS' });
  await size.click();
  await expect(page.getByText('Navy', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Color Brick' }).click();
  await expect(page.getByText('Brick', { exact: true })).toBeVisible();
  await expect(size).toHaveAttribute('aria-pressed', 'true');

  await foot(page).click();
  await page.getByTestId('register_textbutton').click();
  const email = await newCustomer(request);
  // The dress waits, also while she looks for her password.
  await signInWith(page, email, 'Forgotten1!');
  await page.getByTestId('textbutton-forgot-password').click();
  await page.getByTestId('button-return-to-sign-in').click();
  await signInWith(page, email);
  await expect(page.getByRole('button', { name: 'added to your bag!' })).toBeVisible();
  await page.getByRole('button', { name: 'added to your bag!' }).click();
  await expect(page).toHaveURL(/CartScreen/);
  await expect(page.getByText(/Brick/).last()).toBeVisible();
});

test('whoever waits for a sold-out size gets a mail when it is back', async ({ page, request }) => {
  await page.goto(address('kestrineCA'));
  const customer = await newCustomer(request);
  await signInWith(page, customer);
  await openDress(page, 'Belted Linen Shirtdress');
  await page.getByRole('button', { name: 'Color Terracotta' }).click();
  await page
    .getByRole('button', { name: /^Size .*expected back/ })
    .first()
    .click();
  await foot(page).click();
  await expect(page.getByText(/first to know when your size/)).toBeVisible();

  const read = async (kind: string) =>
    JSON.stringify(await (await request.get(`${sandboxAddress}/records?kind=${kind}`)).json());
  const [, sku = ''] = /"skus":\["(\d+)"\]/.exec(await read('restock-request')) ?? [];
  await request.post(`${sandboxAddress}/control/stock`, { data: { [sku]: 3 } });
  expect(await read('mail')).toContain(customer);
});
