import { BlurView } from 'expo-blur';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';

export const CustomTabBarBackground = () => (
  <View style={styles.container}>
    <BlurView tint="light" intensity={20} style={styles.blur}>
      {/* The blur view has a background of its own, which wins over its style. */}
      <View style={styles.veil} />
    </BlurView>
  </View>
);

const styles = StyleSheet.create({
  container: {
    overflow: 'hidden',
    borderRadius: DEVICE_WIDTH * 0.09,
    marginHorizontal: DEVICE_WIDTH * 0.05,
    bottom: DEVICE_HEIGHT < 800 ? DEVICE_HEIGHT * 0.018 : 0,
  },
  blur: { height: DEVICE_WIDTH * 0.179 },
  veil: { flex: 1, backgroundColor: COLORS.WHITE_60_OPACITY },
});
