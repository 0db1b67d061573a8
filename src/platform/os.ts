import { Platform } from 'react-native';

/** The platform whose rules the app follows: store links, flag suffixes, push form, layouts. */
export const os: 'ios' | 'android' = Platform.OS === 'android' ? 'android' : 'ios';

export const isBrowser: boolean = false;
