import { StyleSheet, View } from 'react-native';

import { GradientStarIcon } from '@/core/shared/GradientStarIcon';
import { mergedTranslator } from '@/localisation';

const STARS = [1, 2, 3, 4, 5];

/** One customer's rating, in whole stars. Empty if the customer gave none. */
export const StarsRating = ({ rating, size = 15 }: { rating?: number; size?: number }) =>
  rating === undefined ? (
    // Keeps the date, which follows in the same row, at the right edge.
    <View />
  ) : (
    <View
      accessible
      role="img"
      accessibilityLabel={mergedTranslator.t('PDP.reviews.stars', { count: rating })}
      style={styles.row}
    >
      {STARS.map((star) => (
        <GradientStarIcon key={star} width={size} height={size} value={star <= rating ? 100 : 0} />
      ))}
    </View>
  );

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
