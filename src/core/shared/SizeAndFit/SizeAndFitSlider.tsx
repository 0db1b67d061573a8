import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { FitScale } from './FitScale';
import { getFitVerdict } from './fitVerdict';

interface SizeAndFitSliderProps {
  /** From 1 (small) to 5 (large). */
  averageFit: number;
  /** Width of the scale and its labels. */
  widthSizeFitGraph: number;
  hideMiddleLabel?: boolean;
  style?: StyleProp<ViewStyle>;
  styleText?: StyleProp<TextStyle>;
}

/** Shows how a product fits, on a scale from small to large. */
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
      <FitScale width={width} share={share} />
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
  labels: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  label: { ...textStyles.small, flexShrink: 1, color: COLORS.BLACK, textAlign: 'center' },
});
