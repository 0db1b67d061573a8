import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { adjustable } from '@/core/components/inputs/adjustable';
import { onArrowKeys } from '@/core/components/inputs/browserKeys';
import { textStyles } from '@/core/components/text/textStyles';
import { FitScale, THUMB } from '@/core/shared/SizeAndFit/FitScale';
import { getFitVerdict } from '@/core/shared/SizeAndFit/fitVerdict';
import type { ReviewFormField } from '@/domain/review';
import { mergedTranslator } from '@/localisation';

import { sliderValue } from './formRules';

interface SliderInputProps {
  field: ReviewFormField;
  value: number;
  onChange: (value: number) => void;
  testID?: string;
}

/** Default labels for a scale whose definition has none. */
const FIT_LABELS = ['small', 'trueToSize', 'large'] as const;

/** A slider that is moved by a tap, a drag or the arrow keys. */
export function SliderInput({ field, value, onChange, testID }: SliderInputProps) {
  const [width, setWidth] = useState(0);
  const left = useRef(0);
  const { Label, Options = [], OptionDisplay = {}, steps: step = 0 } = field;
  const min = sliderValue(field.minValue, field);
  const max = sliderValue(field.maxValue, field);
  const inRange = (wanted: number) => Math.min(Math.max(wanted, min), max);

  const choose = (wanted: number) => {
    const chosen = inRange(step ? min + Math.round((wanted - min) / step) * step : wanted);
    if (chosen !== value) onChange(chosen);
  };
  const follow = ({ nativeEvent }: GestureResponderEvent) =>
    choose(min + ((nativeEvent.pageX - left.current - THUMB / 2) / (width - THUMB)) * (max - min));
  const turn = (direction: 1 | -1) => choose(value + direction * (step || 1));

  const share = max > min ? (inRange(value) - min) / (max - min) : 0;
  const nearest = Options[Math.round(share * (Options.length - 1))];
  const isLabelled = Object.values(OptionDisplay);
  const labels = isLabelled.length
    ? isLabelled.flatMap((isShown, index) => (isShown && Options[index]?.Label) || [])
    : FIT_LABELS.map((label) => mergedTranslator.t(`PDP.sizeAndFit.${label}`));

  return (
    <View style={styles.box} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View
        {...adjustable(turn)}
        accessibilityLabel={Label}
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={value}
        aria-valuetext={nearest?.Label || getFitVerdict(1 + 4 * share)}
        {...onArrowKeys({ turn, press: () => undefined })}
        style={styles.touched}
        onStartShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={(event) => {
          left.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
          follow(event);
          // Prevents Android from scrolling the page when the finger moves a little up or down.
          return true;
        }}
        onResponderMove={follow}
        testID={testID}
      >
        <View pointerEvents="none">
          <FitScale width={width} share={share} ticks={Options.length || undefined} />
        </View>
      </View>
      <View style={styles.labels}>
        {labels.map((label, index) => (
          <Text key={index} style={styles.label}>
            {label}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Prevents a mouse drag from selecting the text around the slider.
  box: { width: '100%', userSelect: 'none' },
  touched: { height: 44, justifyContent: 'center' },
  labels: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  label: { ...textStyles.small, flexShrink: 1, color: COLORS.BLACK, textAlign: 'center' },
});
