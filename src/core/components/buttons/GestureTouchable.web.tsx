import { type StyleProp, TouchableOpacity, type TouchableOpacityProps, View, type ViewStyle } from 'react-native';

interface GestureTouchableProps extends TouchableOpacityProps {
  containerStyle?: StyleProp<ViewStyle>;
  disallowInterruption?: boolean;
}

/** The browser doesn't have that problem, and only React Native's own touchable handles keyboard events. */
export function GestureTouchable({
  containerStyle,
  disallowInterruption: _phonesOnly,
  ...props
}: GestureTouchableProps) {
  return (
    <View style={containerStyle}>
      <TouchableOpacity {...props} />
    </View>
  );
}
