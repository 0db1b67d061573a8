import type { Page } from '@playwright/test';

/** The password of every customer that the local shop knows. */
export const PASSWORD = 'Sandbox1!';

/** Fills in the sign-in that is open, and sends it. Where that leads is the journey's to tell. */
export async function signInWith(page: Page, email: string, password = PASSWORD): Promise<void> {
  await page.getByTestId('input-email-sign-in-form').fill(email);
  await page.getByTestId('input-password-sign-in-form').fill(password);
  await page.keyboard.press('Enter');
}
