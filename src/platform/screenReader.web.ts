import type { View } from 'react-native';

/** In a browser it follows the focus. */
export const moveScreenReader = (_view: View): void => undefined;

/** A browser says by itself what appears in views with `aria-live`. */
export const announce = (_text: string): void => undefined;

/** Otherwise it would read French with an English voice, and the browser would offer to translate the page. */
export const readIn = (language: string): void => {
  document.documentElement.lang = language;
};
