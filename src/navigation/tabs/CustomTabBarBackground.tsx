import { BlurView } from 'expo-blur';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isAndroid } from '@/constants/device';

export const CustomTabBarBackground = () => (
  <View style={styles.container}>
    <BlurView tint="light" intensity={20} style={styles.blur}>
      {/* In browsers, the blur view overrides a background colour in its style, so this view sets the colour. */}
      <View style={styles.veil} />
    </BlurView>
  </View>
);

const USUAL_HEIGHT = DEVICE_WIDTH * 0.179;
/** Icon and label don't shrink with the window, so the bar exceeds its usual height in a narrow window. */
const HEIGHT = Math.max(USUAL_HEIGHT, 64);

const ROUND = { overflow: 'hidden', borderRadius: DEVICE_WIDTH * 0.09 } as const;

const styles = StyleSheet.create({
  container: {
    ...ROUND,
    marginTop: (USUAL_HEIGHT - HEIGHT) / 2,
    marginHorizontal: DEVICE_WIDTH * 0.05,
    bottom: DEVICE_HEIGHT < 800 ? DEVICE_HEIGHT * 0.018 : 0,
  },
  // Browsers also blur the corners unless the blur view itself is round.
  blur: { ...ROUND, height: HEIGHT },
  // Android doesn't blur the content below, so the veil is almost opaque there. Otherwise text on the page would show
  // through behind the labels.
  veil: { flex: 1, backgroundColor: isAndroid() ? 'rgba(255, 255, 255, 0.95)' : COLORS.WHITE_60_OPACITY },
});
