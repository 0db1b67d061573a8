import { startParameter } from './startParameters';

/** The browser build behaves like iOS, or like Android with `?device=android` in the URL. */
export const os: 'ios' | 'android' = startParameter('device') === 'android' ? 'android' : 'ios';

export const isBrowser: boolean = true;
