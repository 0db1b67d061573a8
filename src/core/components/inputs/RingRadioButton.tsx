import { Pressable, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';

interface RingRadioButtonProps {
  isSelected: boolean;
  onPress?: () => void;
  accessibilityLabel?: string;
  testID?: string;
}

/** A round radio button. Without `onPress` it is only an indicator, for rows that are pressable as a whole. */
export function RingRadioButton({ isSelected, onPress, accessibilityLabel, testID }: RingRadioButtonProps) {
  const dot = <View style={[styles.dot, isSelected && styles.selectedDot]} />;
  if (!onPress) return <View style={styles.ring}>{dot}</View>;
  return (
    <Pressable
      style={dimWhilePressed(styles.ring)}
      onPress={onPress}
      hitSlop={8}
      role="radio"
      aria-checked={isSelected}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      {...pressOnSpace(onPress)}
    >
      {dot}
    </Pressable>
  );
}

const RING = DEVICE_HEIGHT * 0.0431;
const DOT = DEVICE_HEIGHT * 0.0291;

const styles = StyleSheet.create({
  ring: {
    width: RING,
    height: RING,
    borderRadius: RING / 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(0, 0, 0, 0.9)',
    backgroundColor: COLORS.WHITE,
    elevation: 2,
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.12,
    shadowRadius: 2,
  },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: COLORS.WHITE },
  selectedDot: { backgroundColor: COLORS.BLACK },
});
