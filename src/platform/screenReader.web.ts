import type { HostInstance } from 'react-native';

/**
 * Always false: browsers don't reveal whether a screen reader is on. The app needs no special layout for screen readers
 * here, since browsers scroll automatically to the element that is being read.
 */
export const useScreenReader = (): boolean => false;

/** Has no effect: in a browser, the screen reader follows the focus. */
export const moveScreenReader = (_view: HostInstance): void => undefined;
export const moveScreenReaderInto = moveScreenReader;

/** Has no effect: browsers announce how a pressed button changes. */
export const say = (_text: string): void => undefined;

/** Has no effect: browsers announce new content in views with `aria-live`. */
export const announce = (_text: string): void => undefined;

/**
 * Sets the page's language. Otherwise a screen reader would read French with an English voice, and the browser would
 * offer to translate the page.
 */
export const readIn = (language: string): void => {
  document.documentElement.lang = language;
};
