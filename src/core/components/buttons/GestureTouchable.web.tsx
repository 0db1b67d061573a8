import { type StyleProp, TouchableOpacity, type TouchableOpacityProps, View, type ViewStyle } from 'react-native';

interface GestureTouchableProps extends TouchableOpacityProps {
  containerStyle?: StyleProp<ViewStyle>;
  disallowInterruption?: boolean;
}

/** In a browser sheets leave presses alone, and only the plain touchable answers the keyboard. */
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
