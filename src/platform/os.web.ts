import { startParameter } from './startParameters';

/** A browser plays the iPhone, or an Android phone with `?platform=android` in the address. */
export const os: 'ios' | 'android' = startParameter('platform') === 'android' ? 'android' : 'ios';

export const isBrowser: boolean = true;
