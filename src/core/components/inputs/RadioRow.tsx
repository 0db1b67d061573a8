import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';

import { pressOnSpace } from './browserKeys';

interface RadioRowProps {
  isSelected: boolean;
  onPress: () => void;
  /** Height of the first line of text. Centres the ring on that line. */
  lineHeight?: number;
  /** Replaces the ring. */
  mark?: ReactNode;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children: ReactNode;
}

/** One of several rows to choose from. A filled ring marks the selected row. */
export const RadioRow = ({
  isSelected,
  onPress,
  lineHeight,
  mark,
  accessibilityLabel,
  style,
  testID,
  children,
}: RadioRowProps) => (
  <Pressable
    style={dimWhilePressed([styles.row, style])}
    onPress={onPress}
    role="radio"
    aria-checked={isSelected}
    accessibilityLabel={accessibilityLabel}
    testID={testID}
    {...pressOnSpace(onPress)}
  >
    <View style={lineHeight !== undefined && { height: lineHeight, justifyContent: 'center' }}>
      {mark ?? (
        <View style={styles.ring}>
          <View style={[styles.dot, isSelected && styles.selectedDot]} />
        </View>
      )}
    </View>
    {children}
  </Pressable>
);

const RING = Math.max(DEVICE_HEIGHT * 0.021, 18);
const DOT = RING * 0.7;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14 },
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
