import { Pressable, StyleSheet, View } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { GradientStarIcon } from '@/core/shared/GradientStarIcon';
import { mergedTranslator } from '@/localisation';

const STARS = [1, 2, 3, 4, 5];

interface StarScaleProps {
  value: unknown;
  onChange: (stars: number) => void;
  label?: string;
  testID?: string;
}

/** Stars to choose from. */
export function StarScale({ value, onChange, label, testID }: StarScaleProps) {
  return (
    <View style={styles.row} role="radiogroup" accessibilityLabel={label}>
      {STARS.map((star) => {
        const choose = () => onChange(star);
        return (
          <Pressable
            key={star}
            style={dimWhilePressed(styles.star)}
            onPress={choose}
            role="radio"
            aria-checked={value === star}
            accessibilityLabel={mergedTranslator.t('PDP.reviews.stars', { count: star })}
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
