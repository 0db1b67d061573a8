import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';

/** Size of the picture in the placeholder. */
export const TILE_PICTURE = { width: DEVICE_WIDTH / 2.7, height: (DEVICE_WIDTH * 2) / 3.5 };

/** Placeholder for a product tile. */
export const TileSkeleton = () => (
  <View style={styles.tile} testID="tile-skeleton" aria-hidden>
    <View style={styles.picture} />
    <View style={styles.bar} />
    <View style={[styles.bar, styles.shortest]} />
    <View style={[styles.bar, styles.short]} />
  </View>
);

const styles = StyleSheet.create({
  tile: { width: DEVICE_WIDTH / 2.8, marginLeft: 10 },
  picture: { ...TILE_PICTURE, backgroundColor: COLORS.FOGGY_GREY },
  bar: { width: '100%', height: 13, marginTop: 8, borderRadius: 20, backgroundColor: COLORS.FOGGY_GREY },
  shortest: { width: DEVICE_WIDTH * 0.1 },
  short: { width: DEVICE_WIDTH * 0.3 },
});
