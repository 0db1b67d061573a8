import './mouseDrag';

// In a browser, gestures need no root view. The home screen uses no gestures, so their library is loaded with the other
// screens.
export { View as GestureRoot } from 'react-native';
export const loadMotion = (): void => undefined;
