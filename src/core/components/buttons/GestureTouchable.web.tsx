import { Pressable, type StyleProp, type TouchableOpacityProps, View, type ViewStyle } from 'react-native';

import { pressOnReturn } from '@/core/components/inputs/browserKeys';

interface GestureTouchableProps extends TouchableOpacityProps {
  containerStyle?: StyleProp<ViewStyle>;
  disallowInterruption?: boolean;
}

/** Browsers don't need the gesture library here: React Native's `Pressable` works in `PageSheet`, too. */
export function GestureTouchable({
  containerStyle,
  disallowInterruption: _phonesOnly,
  activeOpacity = 0.2,
  style,
  ...props
}: GestureTouchableProps) {
  const { accessibilityRole, onPress } = props;
  return (
    <View style={containerStyle}>
      <Pressable
        {...props}
        {...(accessibilityRole === 'link' && pressOnReturn(onPress as () => void))}
        style={({ pressed }) => [style as ViewStyle, pressed && { opacity: activeOpacity }]}
      />
    </View>
  );
}
