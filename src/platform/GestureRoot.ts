/** Must wrap all components that handle gestures. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

/**
 * Loads the library that animates product pages. This library takes the longest to load, so the first screen doesn't
 * use it.
 */
export const loadMotion = (): void => void import('react-native-reanimated');
