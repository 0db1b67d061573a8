import { memo, useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { BAZAAR_VOICE_FEEDBACK } from '@/constants/reviews';
import { Button } from '@/core/components/buttons/Button';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { textStyles } from '@/core/components/text/textStyles';
import { SizeAndFitSlider } from '@/core/shared/SizeAndFit/SizeAndFitSlider';
import type { Review } from '@/domain/review';
import { mergedTranslator } from '@/localisation';
import { say } from '@/platform/screenReader';
import { useAppDispatch, useAppSelector } from '@/store';
import { submitBazaarVoiceFeedback, translateReview } from '@/store/reviews';

import { HelpfulIcon } from './icons';
import { ReadMore } from './ReadMore';
import { ReviewerBuild } from './ReviewerBuild';
import { ImageItem, photosOf } from './ReviewPhotos';
import { getReviewDate, getShownText, getShownTitle, isForeign } from './reviewTexts';
import { StarsRating } from './StarsRating';

interface ReviewItemProps {
  productId: string;
  review: Review;
}

/** One customer's review in the list. */
export const ReviewItem = memo(function ReviewItem({ productId, review }: ReviewItemProps) {
  const dispatch = useAppDispatch();
  const keyword = useAppSelector(({ reviews }) => reviews.search.keyword);
  const opacity = useFadeIn();
  const title = getShownTitle(review);
  const text = getShownText(review);
  const fit = Number(review.HowDoesItFit?.Value);
  const photos = photosOf(review);
  return (
    <Animated.View style={[styles.item, { opacity }]} testID="review">
      <View style={styles.row}>
        <StarsRating rating={review.rating} />
        <Text style={styles.small}>{getReviewDate(review, '2-digit')}</Text>
      </View>
      <View style={styles.row}>
        <View style={styles.details}>
          {!!review.userNickname && <Text style={styles.name}>{review.userNickname}</Text>}
          <ReviewerBuild review={review} />
          {fit > 0 && (
            <SizeAndFitSlider
              averageFit={fit}
              widthSizeFitGraph={DEVICE_WIDTH / 2}
              hideMiddleLabel
              style={styles.fit}
              styleText={styles.fitLabel}
            />
          )}
        </View>
        {photos.length > 0 && <ImageItem productId={productId} pages={photos} index={0} />}
      </View>
      {!!title && (
        <Text role="heading" style={styles.title}>
          {highlightedText(title, keyword)}
        </Text>
      )}
      {!!text && <ReadMore text={text} />}
      {review.isTranslated && <Text style={styles.small}>{mergedTranslator.t('PDP.reviews.translatedBy')}</Text>}
      {isForeign(review) && (
        <CaptionButton
          isInSheet
          caption={mergedTranslator.t(review.isTranslated ? 'PDP.reviews.translatedTo' : 'PDP.reviews.translateReview')}
          onPress={() => void dispatch(translateReview({ productId, review }))}
          captionStyles={styles.link}
          buttonContainerStyle={styles.linkArea}
        />
      )}
      <Votes id={review.id} />
      {!!review.qualityScale && <Quality value={review.qualityScale} />}
    </Animated.View>
  );
});

function useFadeIn(): Animated.Value {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: 1000, useNativeDriver }).start();
  }, [opacity]);
  return opacity;
}

/** Highlights the words that match the keyword. */
const highlightedText = (text: string, keyword: string) =>
  text.split(' ').map((word, index, words) => (
    <Text key={index} style={!!keyword && word === keyword && textStyles.strong}>
      {index < words.length - 1 ? `${word} ` : word}
    </Text>
  ));

/** Announces a submitted vote to screen readers. */
function useSaidOnVote(hasVoted: boolean, text: string): void {
  const hadVoted = useRef(hasVoted);
  useEffect(() => {
    if (hasVoted && !hadVoted.current) say(text);
    hadVoted.current = hasVoted;
  }, [hasVoted, text]);
}

function Votes({ id }: { id: string }) {
  const dispatch = useAppDispatch();
  const { isHelpful = false, isInappropriate = false } = useAppSelector(({ reviews }) => reviews.votes[id]) ?? {};
  useSaidOnVote(isHelpful, `${mergedTranslator.t('PDP.reviews.helpful')}: 1`);
  useSaidOnVote(isInappropriate, mergedTranslator.t('PDP.reviews.reported'));
  return (
    <View style={styles.row}>
      <View style={styles.question}>
        <Text style={styles.small}>{mergedTranslator.t('PDP.reviews.wasHelpful')}</Text>
        <CaptionButton
          isInSheet
          caption={mergedTranslator.t(isInappropriate ? 'PDP.reviews.reported' : 'PDP.reviews.report')}
          disabled={isInappropriate}
          onPress={() =>
            void dispatch(
              submitBazaarVoiceFeedback({ contentId: id, feedBackType: BAZAAR_VOICE_FEEDBACK.INAPPROPRIATE }),
            )
          }
          captionStyles={isInappropriate ? styles.small : styles.link}
          buttonContainerStyle={styles.linkArea}
        />
      </View>
      <Button
        isInSheet
        variant="bare"
        accessibilityLabel={mergedTranslator.t('PDP.reviews.helpful')}
        disabled={isHelpful}
        onPress={() =>
          void dispatch(submitBazaarVoiceFeedback({ contentId: id, feedBackType: BAZAAR_VOICE_FEEDBACK.HELPFULNESS }))
        }
        buttonStyles={styles.helpful}
        testID="helpful"
      >
        <HelpfulIcon isFilled={isHelpful} />
        <Text style={styles.small}>{isHelpful ? 1 : 0}</Text>
      </Button>
    </View>
  );
}

const Quality = ({ value }: { value: number }) => (
  <View style={styles.quality}>
    <Text style={styles.small}>{mergedTranslator.t('PDP.reviews.qualityLabel')}</Text>
    <View
      accessible
      role="img"
      accessibilityLabel={`${mergedTranslator.t('PDP.reviews.qualityLabel')}: ${value} / 5`}
      style={styles.bar}
    >
      <View style={[styles.filled, { width: `${Math.min(Math.max(value / 5, 0), 1) * 100}%` }]} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  item: { gap: 14, paddingVertical: 20, borderTopWidth: 1, borderColor: COLORS.MERCURY_GRAY },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  details: { flexShrink: 1, gap: 4 },
  name: { ...textStyles.bodyStrong, color: COLORS.BLACK },
  small: { ...textStyles.small, color: COLORS.BLACK },
  fit: { width: DEVICE_WIDTH / 2, marginTop: 8 },
  fitLabel: textStyles.tiny,
  title: { ...textStyles.price, color: COLORS.BLACK },
  linkArea: { alignSelf: 'flex-start', minHeight: 28 },
  link: { ...textStyles.small, color: COLORS.BLACK, textDecorationLine: 'underline' },
  question: { flexShrink: 1, gap: 4 },
  helpful: { flexDirection: 'row', alignItems: 'center', gap: 6, minWidth: 44, minHeight: 44 },
  quality: { gap: 6 },
  bar: { height: 8, borderWidth: 1, borderColor: COLORS.BLACK, borderRadius: 4, overflow: 'hidden' },
  filled: { height: '100%', backgroundColor: COLORS.BLACK },
});
