import type { Page } from '@playwright/test';

/** From their second start on, guests are invited to the rewards programme: the journey waves it away. */
export const closeInvitation = (page: Page): Promise<void> =>
  page.addLocatorHandler(page.getByTestId('qav-modal-upper-button'), () =>
    page.getByTestId('button-close').last().click(),
  );
