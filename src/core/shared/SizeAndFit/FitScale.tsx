import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';

export const THUMB = 14;

interface FitScaleProps {
  width: number;
  /** Position of the thumb, from 0 (left) to 1 (right). */
  share: number;
  ticks?: number;
}

/** A line with ticks and a thumb. */
export const FitScale = ({ width, share, ticks = 5 }: FitScaleProps) => (
  <View style={[styles.scale, { width }]}>
    <View style={styles.line} />
    {Array.from({ length: ticks }, (_, tick) => (
      <View key={tick} style={styles.tick} />
    ))}
    <View style={[styles.thumb, { left: share * (width - THUMB) }]} />
  </View>
);

const styles = StyleSheet.create({
  scale: { height: THUMB, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  line: { position: 'absolute', left: 0, right: 0, top: THUMB / 2, height: 1, backgroundColor: COLORS.BLACK },
  tick: { width: 1, height: 8, backgroundColor: COLORS.BLACK },
  thumb: { position: 'absolute', width: THUMB, height: THUMB, borderRadius: THUMB / 2, backgroundColor: COLORS.BLACK },
});
