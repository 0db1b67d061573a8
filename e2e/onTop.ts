import type { Locator } from '@playwright/test';

/** Excludes the elements of covered pages, which are still visible while the new page slides in. */
export const onTop = (found: Locator): Locator =>
  found.locator('visible=true').and(found.page().locator(':not([aria-hidden="true"] *)'));
