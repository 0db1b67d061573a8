import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';

interface BadgeIconProps {
  shouldAppear: boolean;
  count?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A dot, or a circle with the count. */
export function BadgeIcon({ shouldAppear, count = 0, containerStyle }: BadgeIconProps) {
  if (!shouldAppear) return null;
  return (
    <View style={[styles.dot, count !== 0 && styles.counter, containerStyle]}>
      {count > 0 && (
        <Text style={styles.count} maxFontSizeMultiplier={1}>
          {count}
        </Text>
      )}
    </View>
  );
}

const DOT = DEVICE_HEIGHT * 0.011;

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: 10,
    right: 3,
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.RED_DAMASK,
  },
  counter: {
    top: -2,
    right: 0,
    width: DEVICE_WIDTH * 0.04,
    height: DEVICE_HEIGHT * 0.02,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: COLORS.WHITE,
    backgroundColor: COLORS.BLACK_KST,
  },
  count: { ...textStyles.tiny, color: COLORS.WHITE },
});
