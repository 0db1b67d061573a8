import { TouchableOpacity } from 'react-native-gesture-handler';

/**
 * A touchable for use inside bottom sheets: on Android the sheet's gesture handler swallows the touches
 * of React Native's own touchables.
 */
export const GestureTouchable = TouchableOpacity;
