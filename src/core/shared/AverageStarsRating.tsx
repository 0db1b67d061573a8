import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { isiOS } from '@/constants/device';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { textStyles } from '@/core/components/text/textStyles';
import type { Product } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import type { OverallReview } from '@/store/PDP';
import { openReviewForm } from '@/store/reviews';
import { STATUS } from '@/store/status';

import { GradientStarIcon } from './GradientStarIcon';

const STARS = [0, 1, 2, 3, 4];

interface AverageStarsRatingProps {
  review: OverallReview;
  product?: Product | null;
  /** The layout for the header of the product page, with a label after the stars. */
  drawerHeader?: boolean;
  /** Shortens the label to the number in brackets. */
  isSqueezed?: boolean;
  /** Shows the average in the label instead of the number of reviews. */
  averageRating?: boolean;
  starSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** The average rating of a product as stars. Without reviews, shows a link for writing the first one instead. */
export function AverageStarsRating({
  review,
  product,
  drawerHeader = false,
  isSqueezed = false,
  averageRating = false,
  starSize = drawerHeader ? 13 : 20,
  style,
}: AverageStarsRatingProps) {
  const isKnown = review.status === STATUS.SUCCESS;
  if (isKnown && review.reviewCount === 0) return <WriteReviewLink product={product} />;

  // Hide the stars if there are reviews but no average: empty stars would look like a bad rating.
  const isRated = !review.reviewCount || review.averageRating !== undefined;
  const average = review.averageRating ?? 0;
  const figure = averageRating ? average.toFixed(1) : (review.reviewCount ?? 0);
  return (
    <View style={[styles.row, style]}>
      {isRated &&
        STARS.map((star) => (
          <GradientStarIcon
            key={star}
            width={starSize}
            height={starSize}
            value={Math.min(Math.max(average - star, 0), 1) * 100}
          />
        ))}
      {drawerHeader && (averageRating ? isRated : isKnown) && (
        <Text style={styles.label}>
          {isSqueezed ? `(${figure})` : `${figure} ${mergedTranslator.t('PDP.reviews.multiple')}`}
        </Text>
      )}
    </View>
  );
}

function WriteReviewLink({ product }: Pick<AverageStarsRatingProps, 'product'>) {
  const dispatch = useAppDispatch();
  const write = () => product && dispatch(openReviewForm(product));
  return (
    <GestureTouchable accessibilityRole="link" activeOpacity={0.5} onPress={write} hitSlop={10}>
      <Text style={styles.link}>{mergedTranslator.t('PDP.reviews.submitReview')}</Text>
    </GestureTouchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginLeft: isiOS() ? -2 : 0 },
  label: { ...textStyles.tiny, marginLeft: 3, color: COLORS.BLACK, textTransform: 'uppercase' },
  link: { ...textStyles.tiny, color: COLORS.BLACK, textDecorationLine: 'underline', textTransform: 'uppercase' },
});
