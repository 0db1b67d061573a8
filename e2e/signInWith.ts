import type { Page } from '@playwright/test';

import { typeInto } from './typeInto';

/** The password of the customers in the local shop. */
export const PASSWORD = 'Sandbox1!';

/** Fills in and submits the open sign-in form. Doesn't wait for the next screen. */
export async function signInWith(page: Page, email: string, password = PASSWORD): Promise<void> {
  await typeInto(page.getByTestId('input-email-sign-in-form'), email);
  await typeInto(page.getByTestId('input-password-sign-in-form'), password);
  await page.keyboard.press('Enter');
}
