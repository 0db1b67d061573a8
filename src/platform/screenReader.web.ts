import type { View } from 'react-native';

/** In a browser it follows the focus. */
export const moveScreenReader = (_view: View): void => undefined;
