/** Everything that hears gestures has to lie in one. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

/** What product pages move with. No library takes longer to load, so the first screen does without it. */
export const loadMotion = (): void => void import('react-native-reanimated');
