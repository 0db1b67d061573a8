import { TouchableOpacity } from 'react-native-gesture-handler';

/**
 * A touchable that also takes presses inside a bottom sheet, where the sheet's own gestures keep
 * plain touchables from hearing them on Android.
 */
export const GestureTouchable = TouchableOpacity;
