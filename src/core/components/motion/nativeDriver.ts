import { isBrowser } from '@/platform/os';

/** For `Animated`: animations run on the platform's own thread, except in a browser, which has none. */
export const useNativeDriver = !isBrowser;
