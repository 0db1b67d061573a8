import MaskedView from '@react-native-masked-view/masked-view';
import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, StyleSheet, View } from 'react-native';

import { type ShimmerProps, SWEEP_TIME } from './shimmerTypes';

/** Uses React Native's `Animated`, because loading Reanimated would delay the first screen. */
export function Shimmer({ children, width, height, backgroundColor, highlightColor, style }: ShimmerProps) {
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const sweep = Animated.loop(Animated.timing(progress, { toValue: 1, duration: SWEEP_TIME, useNativeDriver: true }));
    let isShown = true;
    void AccessibilityInfo.isReduceMotionEnabled().then((isStill) => {
      if (isShown && !isStill) sweep.start();
    });
    return () => {
      isShown = false;
      sweep.stop();
    };
  }, [progress]);

  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-width, width] });
  return (
    <MaskedView maskElement={<>{children}</>} style={[{ width, height }, style]}>
      <View style={[styles.layer, { backgroundColor }]} />
      <Animated.View
        style={[StyleSheet.absoluteFill, { backgroundColor: highlightColor, transform: [{ translateX }] }]}
      />
    </MaskedView>
  );
}

const styles = StyleSheet.create({ layer: { flex: 1 } });
