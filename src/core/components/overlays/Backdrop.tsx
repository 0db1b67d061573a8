import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isTapIgnored } from '@/platform/movement';
import { isBrowser } from '@/platform/os';

interface BackdropProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * Pressable area around a sheet or dialog that closes it. Deliberately has no button role: a browser
 * would focus it when the sheet opens, and the next return key would close the sheet.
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
 * A browser sends a click after the end of a touch, to the element that lies there by then. Closing at the end of the
 * touch would uncover the page too early, and the click would press a button of the page.
 */
const onClick = (press: () => void): object => ({
  onClick: (event: { stopPropagation: () => void }) => {
    // React also passes the click on to the parents of the window, such as a page that is pressable itself.
    event.stopPropagation();
    press();
  },
});
