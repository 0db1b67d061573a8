import { expect, type Locator } from '@playwright/test';

/**
 * Taps the same position twice. The gap (in milliseconds) gives the app time to show another screen, so that the second
 * tap can hit a button there. With 'scroll', the second tap comes as soon as something on the page scrolls.
 */
export async function tapTwice(target: Locator, gap: number | 'scroll' = 250): Promise<void> {
  const page = target.page();
  await expect(target).toBeEnabled();
  // Waits until nothing covers the element. Don't use a trial click: the app would count it as the first tap.
  await target.hover();
  const box = await target.boundingBox();
  if (!box) throw new Error('Nothing to tap');
  // Sends the events from within the page. On a busy machine, Playwright's own second tap would come too late.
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
      await new Promise((resolve) => {
        if (pause === 'scroll') addEventListener(pause, resolve, { capture: true, once: true });
        else setTimeout(resolve, pause);
      });
      tap();
    },
    [box.x + box.width / 2, box.y + box.height / 2, gap] as const,
  );
  // If the second tap has opened a screen by mistake, this screen needs time to appear.
  await page.waitForTimeout(800);
}
