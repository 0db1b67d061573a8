import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';

/** Placeholder for the first panel while the content loads. */
export const HomeSkeleton = () => (
  <View style={styles.panel} testID="home-skeleton">
    <SkeletonLoader backgroundColor={COLORS.MERCURY} highlightColor={COLORS.SMOKE_WHITE}>
      <View style={[styles.line, styles.heading]} />
      <View style={styles.line} />
      <View style={[styles.line, styles.link]} />
    </SkeletonLoader>
  </View>
);

const styles = StyleSheet.create({
  panel: {
    height: DEVICE_HEIGHT,
    justifyContent: 'flex-end',
    paddingHorizontal: 20,
    paddingBottom: DEVICE_HEIGHT * 0.17,
    backgroundColor: COLORS.VERY_LIGHT_GREY,
  },
  line: { width: DEVICE_WIDTH * 0.75, height: 14, marginTop: 12, backgroundColor: COLORS.BLACK },
  heading: { width: DEVICE_WIDTH * 0.6, height: 26 },
  link: { width: DEVICE_WIDTH * 0.3 },
});
