import { StyleSheet, View } from 'react-native';

import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { AppImage } from '@/core/components/pictures/AppImage';

/** The first picture of a product, shown at the top of a sheet about that product. */
export const OverlayImage = ({ images }: { images: readonly string[] }) => (
  <View style={styles.frame}>{!!images[0] && <AppImage source={images[0]} style={styles.picture} />}</View>
);

const styles = StyleSheet.create({
  frame: { alignSelf: 'center', width: DEVICE_WIDTH / 1.9, height: DEVICE_HEIGHT / 2.76, marginBottom: 16 },
  picture: { flex: 1 },
});
