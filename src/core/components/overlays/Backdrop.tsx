import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isTapIgnored } from '@/platform/movement';
import { isBrowser } from '@/platform/os';

interface BackdropProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * Pressable area around a sheet or dialog that closes it. Deliberately has no button role: a browser would focus the
 * area when the sheet opens, and the next press of the return key would close the sheet.
 */
export function Backdrop({ onPress, style, testID }: BackdropProps) {
  const press = () => !isTapIgnored() && onPress();
  return (
    <View
      style={[StyleSheet.absoluteFill, style]}
      onStartShouldSetResponder={() => true}
      {...(isBrowser ? onClick(press) : { onResponderRelease: press })}
      accessible={false}
      importantForAccessibility="no"
      testID={testID}
    />
  );
}

/**
 * Calls `press` on a click, not at the end of a touch. After a touch, browsers send a click to the element that is then
 * under the finger. If the sheet had already closed, that click would press a button of the page below.
 */
const onClick = (press: () => void): object => ({
  onClick: (event: { stopPropagation: () => void }) => {
    // React also passes the click to the components that contain the modal, such as a pressable page.
    event.stopPropagation();
    press();
  },
});
