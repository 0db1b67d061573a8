import type { Locator } from '@playwright/test';

/** Longer than the app ignores a second tap on the same place after a screen has come or gone. */
const REACTION_MS = 400;

/** Taps an element as a customer does, who needs a moment to see it. */
export async function tap(target: Locator): Promise<void> {
  await target.waitFor();
  await target.page().waitForTimeout(REACTION_MS);
  await target.tap();
}
