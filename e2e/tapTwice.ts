import { expect, type Locator } from '@playwright/test';

/**
 * Two taps of a hurried finger on the same place of the window: the second hits whatever has come up there by then.
 * Without a gap both would hit the same button.
 */
export async function tapTwice(target: Locator, gap = 250): Promise<void> {
  const page = target.page();
  await expect(target).toBeEnabled();
  // Waits until nothing covers it. The app would take a click on trial for the first tap.
  await target.hover();
  const box = await target.boundingBox();
  if (!box) throw new Error('Nothing to tap');
  // From within the page: on a busy machine the second tap of a test's mouse comes when all is over.
  await page.evaluate(
    async ([clientX, clientY, pause]) => {
      const tap = () => {
        const hit = document.elementFromPoint(clientX, clientY);
        const event = { bubbles: true, cancelable: true, clientX, clientY, pointerId: 1, isPrimary: true };
        hit?.dispatchEvent(new PointerEvent('pointerdown', { ...event, buttons: 1 }));
        hit?.dispatchEvent(new MouseEvent('mousedown', { ...event, buttons: 1 }));
        hit?.dispatchEvent(new PointerEvent('pointerup', event));
        hit?.dispatchEvent(new MouseEvent('mouseup', event));
        hit?.dispatchEvent(new MouseEvent('click', event));
      };
      tap();
      await new Promise((resolve) => setTimeout(resolve, pause));
      tap();
    },
    [box.x + box.width / 2, box.y + box.height / 2, gap] as const,
  );
  // Long enough for what the second tap might have opened.
  await page.waitForTimeout(800);
}
