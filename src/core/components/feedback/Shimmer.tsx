import MaskedView from '@react-native-masked-view/masked-view';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { type ShimmerProps, SWEEP_TIME } from './shimmerTypes';

export function Shimmer({ children, width, height, backgroundColor, highlightColor, style }: ShimmerProps) {
  const progress = useSharedValue(0);

  useEffect(() => {
    progress.set(withRepeat(withTiming(1, { duration: SWEEP_TIME }), -1));
    return () => cancelAnimation(progress);
  }, [progress]);

  const sweep = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(progress.get(), [0, 1], [-width, width]) }],
  }));

  return (
    <MaskedView maskElement={<>{children}</>} style={[{ width, height }, style]}>
      <View style={[styles.layer, { backgroundColor }]} />
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: highlightColor }, sweep]} />
    </MaskedView>
  );
}

const styles = StyleSheet.create({ layer: { flex: 1 } });
