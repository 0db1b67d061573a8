import type { Locator } from '@playwright/test';

/** Longer than the time for which the app ignores a second tap after a screen has opened or closed. */
const REACTION_MS = 400;

/** Taps an element after a short pause, like a customer, who needs a moment to see the element. */
export async function tap(target: Locator): Promise<void> {
  await target.waitFor();
  await target.page().waitForTimeout(REACTION_MS);
  await target.tap();
}
