import type { Locator } from '@playwright/test';

/** Leaves out what lies under the page that is open: while that slides in, the one below can still be seen. */
export const onTop = (found: Locator): Locator =>
  found.locator('visible=true').and(found.page().locator(':not([aria-hidden="true"] *)'));
