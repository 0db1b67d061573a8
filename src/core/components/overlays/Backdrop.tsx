import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isTapIgnored } from '@/platform/movement';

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
  return (
    <View
      style={[StyleSheet.absoluteFill, style]}
      onStartShouldSetResponder={() => true}
      onResponderRelease={() => !isTapIgnored() && onPress()}
      accessible={false}
      importantForAccessibility="no"
      testID={testID}
    />
  );
}
