import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { getFitVerdict } from './fitVerdict';

const TICKS = [1, 2, 3, 4, 5] as const;
const THUMB = 14;

interface SizeAndFitSliderProps {
  /** From 1 (small) to 5 (large). */
  averageFit: number;
  /** Width of the scale and its labels. */
  widthSizeFitGraph: number;
  hideMiddleLabel?: boolean;
  style?: StyleProp<ViewStyle>;
  styleText?: StyleProp<TextStyle>;
}

/** How a product fits, on a scale from small to large. */
export function SizeAndFitSlider({
  averageFit,
  widthSizeFitGraph: width,
  hideMiddleLabel = false,
  style,
  styleText,
}: SizeAndFitSliderProps) {
  const share = (Math.min(Math.max(averageFit, 1), 5) - 1) / 4;
  const labels = ['small', !hideMiddleLabel && 'trueToSize', 'large'] as const;
  return (
    <View accessible role="img" accessibilityLabel={getFitVerdict(averageFit)} style={[styles.box, style]}>
      <View style={[styles.scale, { width }]}>
        <View style={styles.line} />
        {TICKS.map((tick) => (
          <View key={tick} style={styles.tick} />
        ))}
        <View style={[styles.thumb, { left: share * (width - THUMB) }]} />
      </View>
      <View style={[styles.labels, { width }]}>
        {labels.map(
          (label) =>
            label && (
              <Text key={label} style={[styles.label, styleText]}>
                {mergedTranslator.t(`PDP.sizeAndFit.${label}`)}
              </Text>
            ),
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', alignItems: 'flex-start', gap: 10 },
  scale: { height: THUMB, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  line: { position: 'absolute', left: 0, right: 0, top: THUMB / 2, height: 1, backgroundColor: COLORS.BLACK },
  tick: { width: 1, height: 8, backgroundColor: COLORS.BLACK },
  thumb: { position: 'absolute', width: THUMB, height: THUMB, borderRadius: THUMB / 2, backgroundColor: COLORS.BLACK },
  labels: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  label: { ...textStyles.small, flexShrink: 1, color: COLORS.BLACK, textAlign: 'center' },
});
