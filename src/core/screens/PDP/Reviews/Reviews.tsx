import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { analyticsReviewActionsRelatedEvents, INFORMATION_EVENT } from '@/analytics/customEvents';
import { BAZAARVOICE_DEFAULT_LIMIT, BAZAARVOICE_MAX_LIMIT } from '@/constants/app';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { Button } from '@/core/components/buttons/Button';
import { ChangingText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { AverageStarsRating } from '@/core/shared/AverageStarsRating';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { SizeAndFitSlider } from '@/core/shared/SizeAndFit/SizeAndFitSlider';
import type { Product } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import type { OverallReview } from '@/store/PDP';
import { openReviewForm } from '@/store/reviews';

import { ReviewItem } from './ReviewItem';
import { ReviewPhotosGallery } from './ReviewPhotos';
import { countReviews, getAverage } from './reviewTexts';
import { SearchItem } from './SearchItem';
import { useReviews } from './useReviews';

/** The reviews at the end of the product page. */
export function Reviews({ product }: { product: Product }) {
  const { overallReview } = useProductPageState();
  return (
    <View style={styles.section} testID="reviews">
      <Text role="heading" style={styles.heading}>
        {mergedTranslator.t('PDP.reviews.multiple')}
      </Text>
      {overallReview.reviewCount === 0 ? (
        <>
          <Text style={styles.text}>{mergedTranslator.t('PDP.reviews.noReviewsSubtitle')}</Text>
          <WriteReviewButton product={product} />
        </>
      ) : (
        <ReviewedProduct product={product} summary={overallReview} />
      )}
    </View>
  );
}

function WriteReviewButton({ product }: { product: Product }) {
  const dispatch = useAppDispatch();
  return (
    <Button
      isInSheet
      variant="outline"
      caption={mergedTranslator.t('PDP.reviews.submitReview').toUpperCase()}
      onPress={() => void dispatch(openReviewForm(product))}
      buttonStyles={styles.button}
      testID="submitReview"
    />
  );
}

const ReviewedProduct = memo(function ReviewedProduct({
  product,
  summary,
}: {
  product: Product;
  summary: OverallReview;
}) {
  const [amount, setAmount] = useState(BAZAARVOICE_DEFAULT_LIMIT);
  const { reviews, total, isSearched, gallery, search, sort } = useReviews(product.id, amount);
  const { averageRating, averageFit = 0, reviewCount } = summary;

  const loadMore = () => {
    analyticsReviewActionsRelatedEvents(INFORMATION_EVENT.FROM_PRODUCT.LOAD_MORE_REVIEW, product);
    setAmount(amount + 5);
  };
  const count = isSearched ? total : (reviewCount ?? total);
  return (
    <>
      <View style={styles.stars}>
        <AverageStarsRating review={summary} starSize={26} />
        {averageRating !== undefined && <Text style={styles.average}>{getAverage(averageRating)}</Text>}
      </View>
      {averageRating !== undefined && reviewCount !== undefined && (
        <Text style={styles.text}>
          {`${mergedTranslator.t('PDP.reviews.averageRating')} ${countReviews(reviewCount)}`}
        </Text>
      )}
      <WriteReviewButton product={product} />
      {averageFit > 0 && (
        <View style={styles.fit}>
          <Text role="heading" style={styles.subheading}>
            {mergedTranslator.t('PDP.sizeAndFit.actualFit')}
          </Text>
          <SizeAndFitSlider averageFit={averageFit} widthSizeFitGraph={DEVICE_WIDTH - 32} />
        </View>
      )}
      {!!gallery?.photos.length && (
        // Start with the first photo again for another colour.
        <ReviewPhotosGallery key={gallery.productId} productId={product.id} gallery={gallery} />
      )}
      <SearchItem onSearch={search} onSort={sort} />
      {count !== null && (
        <ChangingText style={styles.text} role="status">
          {isSearched
            ? `${count} ${mergedTranslator.t(count === 1 ? 'PDP.reviews.oneSearchResult' : 'PDP.reviews.multipleSearchResults')}`
            : countReviews(count)}
        </ChangingText>
      )}
      <View>
        {reviews.map((review) => (
          <ReviewItem key={review.id} productId={product.id} review={review} />
        ))}
      </View>
      {total !== null && reviews.length < Math.min(total, BAZAARVOICE_MAX_LIMIT) && (
        <Button
          isInSheet
          variant="outline"
          caption={mergedTranslator.t('PDP.reviews.loadMore')}
          onPress={loadMore}
          buttonStyles={styles.button}
          testID="load-more-reviews"
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  section: { gap: 16, paddingHorizontal: 16, paddingTop: 8 },
  heading: { ...textStyles.section, color: COLORS.BLACK },
  subheading: { ...textStyles.leadStrong, color: COLORS.BLACK },
  text: { ...textStyles.body, color: COLORS.BLACK },
  stars: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  average: { ...textStyles.heading, color: COLORS.BLACK },
  button: { width: '100%', marginVertical: 0 },
  fit: { gap: 10 },
});
