import { expect, type Locator } from '@playwright/test';

import { tap } from './tap';

/**
 * Replaces the text of a field like a customer: taps on the field, then types. Don't use `fill()`, which also
 * works on fields that users can't type into.
 */
export async function typeInto(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await tap(field);
  await expect(field).toBeFocused();
  if (await field.inputValue()) await keyboard.press('ControlOrMeta+A');
  await (text ? keyboard.type(text) : keyboard.press('Backspace'));
}
