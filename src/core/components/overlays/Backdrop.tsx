import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface BackdropProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * The area around a sheet or dialog, whose press closes it. No button on purpose: a browser would
 * give it the focus when the sheet opens, and the next return key would close the sheet.
 */
export function Backdrop({ onPress, style, testID }: BackdropProps) {
  return (
    <View
      style={[StyleSheet.absoluteFill, style]}
      onStartShouldSetResponder={() => true}
      onResponderRelease={onPress}
      accessible={false}
      importantForAccessibility="no"
      testID={testID}
    />
  );
}
