import type { Page } from '@playwright/test';

/** Closes the invitation to the rewards programme, which guests see from the second launch on. */
export const closeInvitation = (page: Page): Promise<void> =>
  page.addLocatorHandler(page.getByTestId('qav-modal-upper-button'), () =>
    page.getByTestId('button-close').last().click(),
  );
