import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';

/** Marks the chosen one of several rows. The row takes the press and has the role. */
export function SelectionRing({ isSelected }: { isSelected: boolean }) {
  return (
    <View style={styles.ring}>
      <View style={[styles.dot, isSelected && styles.selectedDot]} />
    </View>
  );
}

const RING = Math.max(DEVICE_HEIGHT * 0.021, 18);
const DOT = RING * 0.7;

const styles = StyleSheet.create({
  ring: {
    width: RING,
    height: RING,
    borderRadius: RING / 2,
    borderWidth: 1,
    borderColor: COLORS.BLACK,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.WHITE,
  },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: COLORS.WHITE },
  selectedDot: { backgroundColor: COLORS.BLACK },
});
