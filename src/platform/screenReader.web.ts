import type { HostInstance, View } from 'react-native';

/**
 * Always false: browsers don't reveal whether a screen reader is on. The app needs no special layout for screen readers
 * here, since browsers scroll automatically to the element that is being read.
 */
export const useScreenReader = (): boolean => false;

/** Moves the focus, which screen readers follow. Doesn't scroll, since the page shows the element itself. */
function focus(element: HTMLElement): void {
  // Headings can only be focused with a tab index. -1 keeps them out of the Tab key's order.
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

export const focusedView = (): unknown => document.activeElement;

/**
 * Moves the focus to a view, unless the customer is typing, is using a dialog or has moved the focus. `left` is the
 * result of `focusedView` when the page started to change.
 */
export function moveScreenReader(view: HostInstance, left?: unknown): void {
  const focused = document.activeElement as HTMLElement | null;
  // The page itself and headings have the tab index -1. If a page has several headings, the last one gets the focus.
  const isLost = !focused || focused.tabIndex < 0 || focused.closest('[aria-hidden="true"], [inert]');
  const isLeft = focused === left && !focused?.closest('input, textarea, [aria-modal="true"]');
  if (isLost || isLeft) focus(view as unknown as HTMLElement);
}

/** Moves the focus to the button in a view. */
export function moveScreenReaderInto(view: View): void {
  const button = (view as unknown as HTMLElement).querySelector<HTMLElement>('[role="button"]');
  if (button) focus(button);
}

// Screen readers ignore the text of a new live region, so create the region in advance.
const region = document.createElement('div');
region.ariaLive = 'polite';
region.style.cssText = 'position: fixed; top: 0; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
document.body.append(region);
// Closed, so that a search on the page doesn't find each text twice.
const lines = region.attachShadow({ mode: 'closed' });

/** Announce texts only after the page transition, when the new heading gets the focus and interrupts announcements. */
const PAUSE_MS = 800;
/** After this time, remove the text, so that screen readers don't find it at the end of the page. */
const READ_MS = 5000;

export function say(text: string): void {
  const line = document.createElement('p');
  line.textContent = text;
  setTimeout(() => lines.append(line), PAUSE_MS);
  setTimeout(() => line.remove(), PAUSE_MS + READ_MS);
}

export function announce(text: string, isReadByBrowser = true): void {
  if (!isReadByBrowser) say(text);
}

/**
 * Sets the page's language. Otherwise a screen reader would read French with an English voice, and the browser would
 * offer to translate the page.
 */
export const setPageLanguage = (language: string): void => {
  document.documentElement.lang = language;
};
