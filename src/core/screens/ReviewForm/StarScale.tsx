import { type Ref, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { type Focusable, useFocusWithoutKeyboard } from '@/core/components/inputs/formInput';
import { GradientStarIcon } from '@/core/shared/GradientStarIcon';
import { mergedTranslator } from '@/localisation';

const STARS = [1, 2, 3, 4, 5];

interface StarScaleProps {
  ref?: Ref<Focusable>;
  value: unknown;
  onChange: (stars: number) => void;
  label?: string;
  error?: string;
  /** Id of the view with the error message. */
  messageId?: string;
  testID?: string;
}

/** Lets the customer choose a rating in stars. */
export function StarScale({ ref, value, onChange, label, error, messageId, testID }: StarScaleProps) {
  const first = useRef<View>(null);
  useFocusWithoutKeyboard(ref, first);
  return (
    <View style={styles.row} role="radiogroup" accessibilityLabel={label}>
      {STARS.map((star) => {
        const choose = () => onChange(star);
        return (
          <Pressable
            key={star}
            ref={star === 1 ? first : undefined}
            style={dimWhilePressed(styles.star)}
            onPress={choose}
            role="radio"
            aria-checked={value === star}
            accessibilityLabel={mergedTranslator.t('PDP.reviews.stars', { count: star })}
            accessibilityHint={error}
            aria-describedby={messageId}
            testID={testID && `${testID}-${star}`}
            {...pressOnSpace(choose)}
          >
            <GradientStarIcon width={32} height={32} value={Number(value) >= star ? 100 : 0} />
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', maxWidth: 270, marginLeft: -6 },
  star: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
