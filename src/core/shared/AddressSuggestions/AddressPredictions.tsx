import { useEffect, useEffectEvent, useRef } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { scrollToViewBelowField } from '@/core/components/inputs/useKeyboardInset';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { onEscape } from '@/platform/backKey';
import { say } from '@/platform/screenReader';
import type { Prediction } from '@/services/profile/places';

interface AddressPredictionsProps {
  /** True while the address of a chosen suggestion is being loaded. */
  isLoading?: boolean;
  predictions: readonly Prediction[];
  onPick: (prediction: Prediction) => void;
  onClose: () => void;
}

/** The list of suggestions directly below the street field. */
export function AddressPredictions({ isLoading, predictions, onPick, onClose }: AddressPredictionsProps) {
  const list = useRef<View>(null);
  const count = predictions.length;
  const isOpen = count > 0;
  useEffect(() => {
    if (count) say(mergedTranslator.t('forms.addressSuggestions.count', { count }));
  }, [count]);
  const close = useEffectEvent(() => onClose());
  useEffect(() => (isOpen ? onEscape(() => close()) : undefined), [isOpen]);
  if (isLoading)
    return (
      <View role="progressbar" testID="address-loading">
        <ActivityIndicator color={COLORS.BLACK} style={styles.loading} />
      </View>
    );
  if (!isOpen) return null;
  return (
    <View
      ref={list}
      onLayout={() => scrollToViewBelowField(list.current)}
      style={styles.list}
      testID="address-suggestions"
    >
      {predictions.map((prediction, position) => (
        <Pressable
          key={prediction.place_id}
          style={dimWhilePressed([styles.row, position > 0 && styles.rule])}
          onPress={() => onPick(prediction)}
          role="button"
          accessibilityLabel={prediction.description}
          testID={`address-suggestion-${position}`}
        >
          <Text style={styles.text} numberOfLines={1}>
            {prediction.description}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // Inside the street field, so that the fields below don't move when the address has loaded.
  loading: { position: 'absolute', right: 14, bottom: 32 },
  list: {
    marginTop: -10,
    marginBottom: 14,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: COLORS.ALTO_GRAY,
    backgroundColor: COLORS.WHITE,
  },
  row: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 14, paddingVertical: 8 },
  rule: { borderTopWidth: 1, borderTopColor: COLORS.ALTO_GRAY },
  text: { ...textStyles.body, color: COLORS.BLACK },
});
