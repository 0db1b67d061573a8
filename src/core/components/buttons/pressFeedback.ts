import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

/** For `style` of a `Pressable`: half opacity while the finger is down. */
export function dimWhilePressed(style?: StyleProp<ViewStyle>) {
  return ({ pressed }: PressableStateCallbackType): StyleProp<ViewStyle> => [style, pressed && { opacity: 0.5 }];
}
