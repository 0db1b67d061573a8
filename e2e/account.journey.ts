import { expect, test } from '@playwright/test';

import { address } from './builds';
import { enterCard } from './checkoutSteps';
import { newCustomer } from './newCustomer';
import { signInWith } from './signInWith';
import { tap } from './tap';
import { typeInto } from './typeInto';

test('a customer changes name and language, signs out and in again, and deletes the account', async ({
  page,
  request,
}) => {
  const email = await newCustomer(request);
  await page.goto(address('tovrinCA'));
  await signInWith(page, email);
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByRole('button', { name: 'Account settings' }));
  await tap(page.getByTestId('profile_french_radio_button'));
  await expect(page.getByTestId('profile_french_radio_button')).toBeChecked();

  await tap(page.getByTestId('edit-personal-info'));
  await typeInto(page.getByTestId('profile_first_name_input'), 'Élise');
  await typeInto(page.getByTestId('profile_last_name_input'), "O'Brien");
  await typeInto(page.getByTestId('profile_phone_input'), '5145559142');
  // Corrects a digit in the middle of the number.
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'Backspace', '0']) await page.keyboard.press(key);
  await tap(page.getByTestId('profile_update_profile'));
  await expect(page.getByText('Required field')).toBeVisible();
  await tap(page.getByTestId('profile_birthday_input'));
  await page.getByTestId('profile_birthday_selector-year').press('PageUp');
  await tap(page.getByRole('button', { name: 'Select', exact: true }));
  await tap(page.getByTestId('profile_update_profile'));
  await expect(page.getByText("Élise O'Brien")).toBeVisible();
  await expect(page.getByText('(514)555-0142')).toBeVisible();

  await tap(page.getByRole('button', { name: 'Back' }));
  await expect(page.getByText('Welcome, Élise')).toBeVisible();
  await tap(page.getByTestId('ProfileLogout'));
  await tap(page.getByRole('button', { name: 'Cancel', exact: true }));
  await tap(page.getByTestId('ProfileLogout'));
  await tap(page.getByRole('button', { name: 'OK', exact: true }));
  await expect(page).toHaveURL(/HomeScreen/);
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await expect(page.getByText('Élise')).toHaveCount(0);
  // When a guest opens a page of the account, the sign-in appears first.
  await tap(page.getByRole('button', { name: 'Orders' }));
  await signInWith(page, email);

  await expect(page.getByText('Welcome, Élise')).toBeVisible();
  await tap(page.getByRole('button', { name: 'Account settings' }));
  await expect(page.getByTestId('profile_french_radio_button')).toBeChecked();
  await tap(page.getByRole('button', { name: 'Delete account' }));
  await expect(page.getByTestId('delete-account')).toBeDisabled();
  await tap(page.getByTestId('delete-account-consent'));
  await tap(page.getByTestId('delete-account'));
  await tap(page.getByRole('alertdialog').getByRole('button', { name: 'Delete account' }));
  await expect(page.getByText('Your account has been successfully deleted.')).toBeVisible();
});

test('pressing Enter twice saves a card only once', async ({ page, request }) => {
  await page.goto(address('kestrineCA'));
  await signInWith(page, await newCustomer(request));
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByRole('button', { name: 'Payment' }));
  await tap(page.getByTestId('payment_info_add_new_credit_card'));
  await enterCard(page);
  await page.getByTestId('card-holder').evaluate((field) => {
    for (let time = 0; time < 2; time++) {
      field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    }
  });
  await expect(page.getByTestId('payment-sheet')).toHaveCount(0);
  await expect(page.getByTestId('saved-card')).toHaveCount(1);
});
