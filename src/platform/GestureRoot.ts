/** Everything that hears gestures has to lie in one. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
