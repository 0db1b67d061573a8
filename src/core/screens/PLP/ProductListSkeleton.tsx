import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, isiOS } from '@/constants/device';
import { TILE_PICTURE_HEIGHT, TILE_WIDTH } from '@/core/shared/ProductTile/ProductTile';

/** Placeholder for the first tiles while the list loads. */
export const ProductListSkeleton = ({ top }: { top: number }) => (
  <View style={[styles.tiles, { paddingTop: top + (isiOS() ? 15 : 0) }]} aria-hidden testID="product-list-skeleton">
    {[0, 1, 2, 3].map((tile) => (
      <View key={tile} style={styles.tile}>
        <View style={styles.picture} />
        <View style={styles.name} />
        <View style={styles.price} />
      </View>
    ))}
  </View>
);

const bar = { height: 12, marginLeft: 8, borderRadius: 6, backgroundColor: COLORS.CONCRETE };

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', overflow: 'hidden' },
  // As high as a tile with its ribbon, so that the second row doesn't move when the products appear.
  tile: { width: TILE_WIDTH, paddingBottom: DEVICE_WIDTH * 0.104 },
  picture: { height: TILE_PICTURE_HEIGHT, backgroundColor: COLORS.FOGGY_GREY },
  name: { ...bar, width: '75%', marginTop: 26 },
  price: { ...bar, width: '35%', marginTop: 8 },
});
