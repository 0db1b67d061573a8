import { isBrowser } from '@/platform/os';

/** Pass this to `Animated`: animations then run on the platform's own thread, which browsers don't have. */
export const useNativeDriver = !isBrowser;
