import './mouseDrag';

// In a browser, gestures need no root view. Don't import the gesture library here: it would delay the home screen,
// which doesn't need it.
export { View as GestureRoot } from 'react-native';
export const loadMotion = (): void => undefined;
