import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { Extrapolation, interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { COLORS } from '@/constants/colors';

interface CustomBackdropProps {
  /** Position of the sheet in front of the backdrop. */
  animatedIndex: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
}

/**
 * Darkens the content behind a sheet when the sheet is pulled up beyond its second position. The product page's sheet
 * has only two positions, so the backdrop stays transparent there.
 */
export function CustomBackdrop({ animatedIndex, style }: CustomBackdropProps) {
  const shade = useAnimatedStyle(() => ({
    opacity: interpolate(animatedIndex.get(), [0, 1, 2], [0, 0, 1], Extrapolation.CLAMP),
  }));
  return <Animated.View pointerEvents="none" style={[style, styles.cover, shade]} />;
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.BLACK,
  },
});
