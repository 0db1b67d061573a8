/** Must contain all components that handle gestures. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

/**
 * Loads the library that animates product pages. No library takes longer to load, so the first screen does without it.
 */
export const loadMotion = (): void => void import('react-native-reanimated');
