/*
 * Covers the ways into an account: registering, signing in with a password or through a social
 * network, and requesting a new password. Several tests first make an attempt that fails or is
 * cancelled, then repeat it on the same screen, which shows that the form recovers. Success is
 * mostly read from the screen the app lands on and from the customer's initials on the profile
 * tab.
 */
import { expect, type Page, test } from '@playwright/test';

import { address, sandboxAddress } from './builds';
import { onTop } from './onTop';
import { PASSWORD, signInWith } from './signInWith';
import { tap } from './tap';
import { typeInto } from './typeInto';

/**
 * The match is exact, so that the two letters aren't found inside a longer text such as the label
 * of the tab.
 */
const initials = (page: Page, text: string) =>
  page.getByRole('tab', { name: 'Profile' }).getByText(text, { exact: true });

test('a new customer registers, enters name, birthday and phone number, and is asked to confirm the e-mail address', async ({
  page,
  request,
}) => {
  // The time makes the address new in each run, so it isn't registered yet. It also ties the mail
  // found at the end to this registration.
  const email = `mary.${Date.now()}@example.com`;
  await page.goto(address('kestrineCA'));
  await tap(page.getByTestId('sign_in_button'));
  await typeInto(page.getByTestId('input-email-register-form'), email);
  await typeInto(page.getByTestId('input-password-register-form'), 'weak');
  await tap(page.getByTestId('regular_sign_in_up_button'));
  // Two alerts, in line with the two things changed before the next attempt: the weak password and
  // the unticked checkbox.
  await expect(page.getByRole('alert')).toHaveCount(2);
  await typeInto(page.getByTestId('input-password-register-form'), PASSWORD);
  await tap(page.getByTestId('checkbox-tac-register-form'));
  await tap(page.getByTestId('regular_sign_in_up_button'));

  await typeInto(page.getByTestId('input-first-name-onboarding-form'), 'Mary Ann');
  await tap(page.getByTestId('profile_birthday_input'));
  await page.getByTestId('datepicker-birthday-onboarding-form-year').press('PageUp');
  await tap(page.getByTestId('button-datepicker-birthday-select-onboarding-form'));
  await tap(page.getByTestId('button-save-onboarding-form'));
  await typeInto(page.getByTestId('input-phone-onboarding'), '5145550142');
  await tap(page.getByTestId('button-save-phone'));
  await tap(page.getByRole('button', { name: 'Back to Home Page' }));
  await expect(page).toHaveURL(/HomeScreen/);

  const mails = await request.get(`${sandboxAddress}/records?kind=mail`);
  // Read once, without retrying: the mail must have been recorded by the time the customer is back
  // on the home page.
  expect(await mails.text()).toContain(email);
});

test('a guest taps a heart, signs in after a wrong password and returns to the list', async ({ page }) => {
  await page.goto(address('tovrinCA'));
  // Uses the keyboard: a tap could miss the button while the sheet is still animating.
  await page.getByTestId('button-close').press('Enter');
  await tap(page.getByRole('tab', { name: 'Shop' }));
  await tap(page.getByLabel('Shop Category - Dresses'));
  await tap(page.getByTestId('button-backdrop-notification-plp'));
  // Looked up again at each use, so after signing in it finds the heart in the list as it is then.
  const heart = onTop(page.getByTestId('add_to_wish_list_button')).first();
  await tap(heart);

  await expect(page.getByText('to be able to add a product to your Wishlist')).toBeVisible();
  await signInWith(page, 'tier1@example.com', 'wrong');
  await expect(page.getByRole('alert')).toHaveText('Please enter valid email address and password');
  // The capital letter is intended: the address must be accepted whatever its case.
  await signInWith(page, 'Tier1@example.com');
  await expect(page).toHaveURL(/CategoryScreen/);
  await expect(initials(page, 'PR')).toBeVisible();
  // The heart isn't tapped again. The tap made as a guest must take effect by itself after signing
  // in.
  await expect(heart).toHaveAttribute('aria-pressed', 'true');
});

test('the keyboard focus stays in the sign-in sheet until the sheet is closed', async ({ page }) => {
  await page.goto(address('tovrinUS'));
  // Wait for the sheet, which may appear later than the content of the page.
  await expect(page.getByTestId('button-close')).toBeVisible();
  await page.keyboard.press('Tab');
  // A single Tab must land in the sheet. If the focus were still on the page behind it, another
  // element would get it.
  await expect(page.getByTestId('button-close')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/HomeScreen/);
  // With the sheet closed, the page must accept the focus again. If the sheet still held it, Enter
  // wouldn't open the search.
  await page.getByTestId('search-bar-home').focus();
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/SearchScreen/);
});

test('signs in through a social network, even after cancelling the first time', async ({ page }) => {
  await page.goto(address('tovrinUS'));
  const openWindow = async () => {
    // Waits for the window and taps at the same time, because a window that opens before the
    // waiting starts would be missed. Each call opens a new window.
    const [window] = await Promise.all([page.waitForEvent('popup'), tap(page.getByTestId('facebook_login_button'))]);
    return window;
  };
  await tap((await openWindow()).getByRole('button', { name: 'Cancel' }));
  // The cancelled attempt must be over before the next one starts, with no loading indicator left
  // behind.
  await expect(page.getByTestId('network-activity-indicator')).toHaveCount(0);
  await tap((await openWindow()).getByRole('button', { name: /tier2@example.com/ }));
  await expect(page).toHaveURL(/HomeScreen/);
  await expect(initials(page, 'CB')).toBeVisible();
  await tap(page.getByRole('tab', { name: 'Profile' }));
  await tap(page.getByRole('button', { name: 'Account settings' }));
  await expect(page.getByText('Female', { exact: true })).toBeVisible();
});

test('requests a new password after a first attempt with an unknown e-mail address', async ({ page }) => {
  await page.goto(address('tovrinCA', '/?lang=fr-CA'));
  await tap(page.getByTestId('textbutton-forgot-password'));
  const field = page.getByTestId('input-email-forgot-password');
  await typeInto(field, 'nobody');
  await tap(page.getByTestId('button-forgot-password'));
  // Reads the description linked to the field, so the error must also reach a screen reader and
  // not just be visible.
  await expect(field).toHaveAccessibleDescription(/doit être valide/);
  await typeInto(field, 'nobody@example.com');
  await tap(page.getByTestId('button-forgot-password'));
  await expect(page.getByTestId('network-activity-indicator')).toHaveCount(0);
  // The unknown address was sent to the server, unlike `nobody`, which isn't a valid address. The
  // field must become editable again before the next address is typed.
  await expect(field).toBeEditable();
  await typeInto(field, 'tier3@example.com');
  await tap(page.getByTestId('button-forgot-password'));
  await expect(page.getByText(/tier3@example\.com/)).toBeVisible();
  const resend = page.getByTestId('link-resend-forgot-password');
  await tap(resend);
  // The link must disappear once used, so the mail can't be requested again and again from this
  // screen.
  await expect(resend).toHaveCount(0);
  await tap(page.getByTestId('button-return-to-sign-in'));
  await expect(page.getByTestId('input-email-sign-in-form')).toBeVisible();
});
