import { startParameter } from './startParameters';

/** The browser build behaves like iOS, or like Android with `?platform=android` in the URL. */
export const os: 'ios' | 'android' = startParameter('platform') === 'android' ? 'android' : 'ios';

export const isBrowser: boolean = true;
