import type { HostInstance } from 'react-native';

/** A browser doesn't tell, and brings into sight what is read. */
export const useScreenReader = (): boolean => false;

/** In a browser it follows the focus. */
export const moveScreenReader = (_view: HostInstance): void => undefined;
export const moveScreenReaderInto = moveScreenReader;

/** A browser says what becomes of the pressed button. */
export const say = (_text: string): void => undefined;

/** A browser says by itself what appears in views with `aria-live`. */
export const announce = (_text: string): void => undefined;

/** Otherwise it would read French with an English voice, and the browser would offer to translate the page. */
export const readIn = (language: string): void => {
  document.documentElement.lang = language;
};
