import { expect, test } from '@playwright/test';

import { address } from './builds';
import { enterCard } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { signInWith } from './signInWith';
import { typeInto } from './typeInto';

test('a customer gives her name, chooses French letters, signs out and in again, and deletes the account', async ({
  page,
  request,
}) => {
  const email = await newCustomer(request);
  await page.goto(address('tovrinCA'));
  await signInWith(page, email);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Account settings' }).click();
  await page.getByTestId('profile_french_radio_button').click();
  await expect(page.getByTestId('profile_french_radio_button')).toBeChecked();

  await page.getByTestId('edit-personal-info').click();
  await typeInto(page.getByTestId('profile_first_name_input'), 'Élise');
  await typeInto(page.getByTestId('profile_last_name_input'), "O'Brien");
  await typeInto(page.getByTestId('profile_phone_input'), '5145559142');
  // Corrects a digit in the middle.
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'Backspace', '0']) await page.keyboard.press(key);
  await page.getByTestId('profile_update_profile').click();
  await expect(page.getByText('Required field')).toBeVisible();
  await page.getByTestId('profile_birthday_input').click();
  await page.getByTestId('profile_birthday_selector-year').press('PageUp');
  await page.getByRole('button', { name: 'Select', exact: true }).click();
  await page.getByTestId('profile_update_profile').click();
  await expect(page.getByText("Élise O'Brien")).toBeVisible();
  await expect(page.getByText('(514)555-0142')).toBeVisible();

  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Welcome, Élise')).toBeVisible();
  await page.getByTestId('ProfileLogout').click();
  await page.getByRole('button', { name: 'Cancel', exact: true }).click();
  await page.waitForLoadState('networkidle');
  await page.getByTestId('ProfileLogout').click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page).toHaveURL(/HomeScreen/);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await expect(page.getByText('Élise')).toHaveCount(0);
  // What belongs to customers leads guests to the sign-in.
  await page.getByRole('button', { name: 'Orders' }).click();
  await signInWith(page, email);

  await expect(page.getByText('Welcome, Élise')).toBeVisible();
  await page.getByRole('button', { name: 'Account settings' }).click();
  await expect(page.getByTestId('profile_french_radio_button')).toBeChecked();
  await page.getByRole('button', { name: 'Delete account' }).click();
  await expect(page.getByTestId('delete-account')).toBeDisabled();
  await page.getByTestId('delete-account-consent').click();
  await page.getByTestId('delete-account').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete account' }).click();
  await expect(page.getByText('Your account has been successfully deleted.')).toBeVisible();
});

test('a card that is saved with two presses of Enter is saved once', async ({ page, request }) => {
  await page.goto(address('kestrineCA'));
  await signInWith(page, await newCustomer(request));
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Payment' }).click();
  await page.getByTestId('payment_info_add_new_credit_card').click();
  await enterCard(page);
  await page.getByTestId('card-holder').evaluate((field) => {
    for (let time = 0; time < 2; time++) {
      field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    }
  });
  await expect(page.getByTestId('payment-sheet')).toHaveCount(0);
  await expect(page.getByTestId('saved-card')).toHaveCount(1);
});
