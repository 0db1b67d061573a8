import { useRef, useState } from 'react';
import { type GestureResponderEvent, ScrollView, StyleSheet, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { analyticsReviewRelatedEvent, INFORMATION_EVENT } from '@/analytics/customEvents';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { Button } from '@/core/components/buttons/Button';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { Toasts } from '@/core/components/feedback/Toasts';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { AppImage } from '@/core/components/pictures/AppImage';
import { ChevronRightIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import type { Review } from '@/domain/review';
import { mergedTranslator } from '@/localisation';
import { Modal } from '@/platform/Modal';
import { useAppDispatch } from '@/store';
import { translateReview, type Translation } from '@/store/reviews';

import { PictureGallery, type PictureGalleryHandle } from '../PictureGallery';
import { VerifiedIcon } from './icons';
import { ReviewerBuild } from './ReviewerBuild';
import { getReviewDate, getShownText, getShownTitle, isForeign } from './reviewTexts';
import { StarsRating } from './StarsRating';

export interface PhotoPage {
  address: string;
  /** The review with this photo, if the service returns it. */
  review?: Review;
}

interface ImageModalReviewProps {
  productId: string;
  pages: readonly PhotoPage[];
  firstIndex: number;
  isInGallery: boolean;
  onClose: () => void;
}

/** Shows photos full screen, each with its review. */
export function ImageModalReview({ productId, pages: given, firstIndex, isInGallery, onClose }: ImageModalReviewProps) {
  const dispatch = useAppDispatch();
  const insets = useSafeAreaInsets();
  useCloseWhenLeft(true, onClose);
  const gallery = useRef<PictureGalleryHandle>(null);
  // Ignore later changes of the list, so that the current photo stays.
  const [pages] = useState(given);
  const [index, setIndex] = useState(firstIndex);
  const [isPinched, setPinched] = useState(false);
  const countFingers = ({ nativeEvent }: GestureResponderEvent) => setPinched(nativeEvent.touches.length > 1);
  const [translations, setTranslations] = useState<Record<string, Translation>>({});

  const written = pages[index]?.review;
  const review = written && { ...written, ...translations[written.id] };
  const translate = async (shown: Review) => {
    const action = await dispatch(translateReview({ productId, review: shown, isGalleryModal: isInGallery }));
    if (translateReview.fulfilled.match(action)) {
      setTranslations((known) => ({ ...known, [shown.id]: action.payload }));
    }
  };
  const browse = (step: 1 | -1) => {
    analyticsReviewRelatedEvent(INFORMATION_EVENT.FROM_PRODUCT.PHOTO_CAROUSEL_BROWSE, productId);
    gallery.current?.turn(step);
  };
  const title = mergedTranslator.t('PDP.reviews.reviewModal.title');
  return (
    <Modal visible animationType="slide" onRequestClose={onClose}>
      <GestureHandlerRootView style={styles.screen}>
        {/* Shows toasts inside the modal, because the modal covers the app's own toasts. */}
        <Toasts>
          <ScrollView
            // Otherwise, Android often scrolls the page while two fingers pinch a photo.
            scrollEnabled={!isPinched}
            contentContainerStyle={{ paddingTop: insets.top + 12, paddingBottom: insets.bottom + 25 }}
          >
            <View style={styles.head}>
              <Text role="heading" style={styles.heading}>
                {title}
              </Text>
              <CloseButton onPress={onClose} />
            </View>
            <View
              onTouchStart={countFingers}
              onTouchEnd={countFingers}
              onTouchCancel={countFingers}
              style={styles.photos}
            >
              <PictureGallery
                ref={gallery}
                count={pages.length}
                firstIndex={firstIndex}
                renderPicture={(slide) => (
                  <AppImage source={pages[slide]?.address} style={styles.photo} contentFit="cover" />
                )}
                onIndexChange={setIndex}
                name={title}
                isInScroll
                testID="review-photos"
              />
              {pages.length > 1 && (
                <>
                  <Arrow step={-1} onPress={browse} />
                  <Arrow step={1} onPress={browse} />
                </>
              )}
            </View>
            {review && <ReviewDetails review={review} onTranslate={() => void translate(review)} />}
          </ScrollView>
        </Toasts>
      </GestureHandlerRootView>
    </Modal>
  );
}

const Arrow = ({ step, onPress }: { step: 1 | -1; onPress: (step: 1 | -1) => void }) => (
  <Button
    variant="bare"
    accessibilityLabel={mergedTranslator.t(
      step === 1 ? 'PDP.reviews.reviewModal.next' : 'PDP.reviews.reviewModal.previous',
    )}
    onPress={() => onPress(step)}
    containerStyles={[styles.arrow, step === 1 ? styles.next : styles.previous]}
    buttonStyles={styles.arrowArea}
  >
    <ChevronRightIcon />
  </Button>
);

function ReviewDetails({ review, onTranslate }: { review: Review; onTranslate: () => void }) {
  const title = getShownTitle(review);
  const text = getShownText(review);
  return (
    <View style={styles.review}>
      <View style={styles.row}>
        <StarsRating rating={review.rating} size={16} />
        <Text style={styles.small}>{getReviewDate(review, 'numeric')}</Text>
      </View>
      {!!review.userNickname && <Text style={styles.body}>{review.userNickname}</Text>}
      {review.verified && (
        <View style={styles.verified}>
          <VerifiedIcon />
          <Text style={styles.small}>{mergedTranslator.t('PDP.reviews.reviewModal.verifiedPurchase')}</Text>
        </View>
      )}
      <ReviewerBuild review={review} />
      {!!title && (
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
      )}
      {!!text && <Text style={styles.body}>{text}</Text>}
      {isForeign(review) && (
        <CaptionButton
          caption={mergedTranslator.t(review.isTranslated ? 'PDP.reviews.translatedTo' : 'PDP.reviews.translateReview')}
          onPress={onTranslate}
          captionStyles={styles.link}
          buttonContainerStyle={styles.linkArea}
        />
      )}
    </View>
  );
}

const ARROW = 40;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 50, paddingRight: 17, paddingBottom: 16 },
  heading: { ...textStyles.headline, flex: 1, color: COLORS.BLACK },
  // Clips an enlarged photo, which would otherwise cover the close button and the text.
  photos: { height: DEVICE_WIDTH, overflow: 'hidden' },
  photo: { alignSelf: 'center', width: DEVICE_WIDTH * 0.7125, height: DEVICE_WIDTH, backgroundColor: COLORS.GALLERY },
  arrow: { position: 'absolute', top: (DEVICE_WIDTH - ARROW) / 2 },
  previous: { left: 8, transform: [{ scaleX: -1 }] },
  next: { right: 8 },
  arrowArea: { width: ARROW, height: ARROW, alignItems: 'center', justifyContent: 'center' },
  review: { gap: 6, paddingHorizontal: 50, paddingTop: 24 },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12 },
  verified: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  small: { ...textStyles.small, color: COLORS.BLACK },
  body: { ...textStyles.body, color: COLORS.BLACK },
  title: { ...textStyles.price, marginTop: 18, color: COLORS.BLACK },
  linkArea: { alignSelf: 'flex-start', minHeight: 44 },
  link: { ...textStyles.small, color: COLORS.BLACK, textDecorationLine: 'underline' },
});
