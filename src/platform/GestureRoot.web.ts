import './mouseDrag';

// In a browser gestures need no root, and the home screen no gestures: their library comes with the other screens.
export { View as GestureRoot } from 'react-native';
export const loadMotion = (): void => undefined;
