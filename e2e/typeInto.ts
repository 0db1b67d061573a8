import type { Locator } from '@playwright/test';

import { tap } from './tap';

/**
 * Types as a customer does, in place of what the field holds: a tap on the field, then keys, which go to the element
 * with the focus, whichever that is. `fill()` also works on fields that nobody can type into.
 */
export async function typeInto(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await tap(field);
  if (await field.inputValue()) await keyboard.press('ControlOrMeta+A');
  await (text ? keyboard.type(text) : keyboard.press('Backspace'));
}
