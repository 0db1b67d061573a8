import type { Page } from '@playwright/test';

import { typeInto } from './typeInto';

/** The password of every customer that the local shop knows. */
export const PASSWORD = 'Sandbox1!';

/** Fills in the sign-in that is open, and sends it. Where that leads is the journey's to tell. */
export async function signInWith(page: Page, email: string, password = PASSWORD): Promise<void> {
  await typeInto(page.getByTestId('input-email-sign-in-form'), email);
  await typeInto(page.getByTestId('input-password-sign-in-form'), password);
  await page.keyboard.press('Enter');
}
