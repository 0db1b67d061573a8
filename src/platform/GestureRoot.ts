/** Must wrap all components that handle gestures. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

/**
 * Loads the animation library of the product pages in advance. The home screen doesn't use this library, because it
 * loads slowly.
 */
export const loadMotion = (): void => void import('react-native-reanimated');
