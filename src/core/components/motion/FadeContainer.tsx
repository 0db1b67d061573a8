import type { ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

interface FadeContainerProps {
  content?: ReactNode;
  opacity: Animated.Value | Animated.AnimatedInterpolation<number>;
  containerStyle?: StyleProp<ViewStyle>;
}

export function FadeContainer({ content, opacity, containerStyle }: FadeContainerProps) {
  return (
    <Animated.View style={[containerStyle, { opacity }]} accessible={false}>
      {content}
    </Animated.View>
  );
}
