import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';

const ROWS = Array.from({ length: 10 }, (_, row) => row);
const BARS = [0.4, 0.6, 0.3];

/** Placeholder while suggestions load. */
export const ListLoader = () => (
  <SkeletonLoader>
    {ROWS.map((row) => (
      <View key={row} style={styles.row}>
        <View style={styles.picture} />
        <View style={styles.bars}>
          {BARS.map((share) => (
            <View key={share} style={[styles.bar, { width: DEVICE_WIDTH * share }]} />
          ))}
        </View>
      </View>
    ))}
  </SkeletonLoader>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 16, paddingVertical: 6 },
  picture: { width: 42, height: 63, borderRadius: 5, backgroundColor: COLORS.GALLERY },
  bars: { gap: 8 },
  bar: { height: 13, borderRadius: 7, backgroundColor: COLORS.GALLERY },
});
