import type { Locator } from '@playwright/test';

import { tap } from './tap';

/**
 * Replaces the text of a field like a customer: taps on the field, then types. The keys go to the focused element,
 * whichever it is. `fill()` would also work on fields into which nobody can type.
 */
export async function typeInto(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await tap(field);
  if (await field.inputValue()) await keyboard.press('ControlOrMeta+A');
  await (text ? keyboard.type(text) : keyboard.press('Backspace'));
}
