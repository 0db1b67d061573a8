import { Platform } from 'react-native';

/** The platform that the app adapts to: store links, flag suffixes, push payloads, layouts. */
export const os: 'ios' | 'android' = Platform.OS === 'android' ? 'android' : 'ios';

export const isBrowser: boolean = false;
