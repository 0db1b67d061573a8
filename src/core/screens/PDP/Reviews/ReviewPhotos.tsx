import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { analyticsReviewRelatedEvent, INFORMATION_EVENT } from '@/analytics/customEvents';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import type { Review, ReviewGallery } from '@/domain/review';
import { mergedTranslator } from '@/localisation';

import { SheetRow } from '../SheetRow';
import { ImageModalReview, type PhotoPage } from './ImageModalReview';

export const photosOf = (review: Review): PhotoPage[] =>
  (review.photos ?? []).flatMap(({ normalUrl, photoUrl }) => {
    const address = normalUrl ?? photoUrl;
    return address ? [{ address, review }] : [];
  });

interface ImageItemProps {
  productId: string;
  /** All photos that the viewer can show. */
  pages: readonly PhotoPage[];
  /** Index of the photo shown here. The viewer opens with it. */
  index: number;
  /** True if the photos are from the gallery, which has its own copies of the reviews. */
  isInGallery?: boolean;
}

export function ImageItem({ productId, pages, index, isInGallery = false }: ImageItemProps) {
  const [isOpen, setOpen] = useState(false);
  const open = () => {
    analyticsReviewRelatedEvent(INFORMATION_EVENT.FROM_PRODUCT.PHOTO_CAROUSEL_REVIEW, productId);
    setOpen(true);
  };
  return (
    <>
      <GestureTouchable
        accessibilityRole="button"
        accessibilityLabel={`${mergedTranslator.t('PDP.reviews.galleryReview.title')} ${index + 1} / ${pages.length}`}
        onPress={open}
        testID="review-photo"
      >
        <AppImage source={pages[index]?.address} style={styles.thumbnail} isCutToShape />
      </GestureTouchable>
      {isOpen && (
        <ImageModalReview
          productId={productId}
          pages={pages}
          firstIndex={index}
          isInGallery={isInGallery}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}

/** Shows all photos that customers have added to their reviews of the product. */
export function ReviewPhotosGallery({ productId, gallery }: { productId: string; gallery: ReviewGallery }) {
  const pages = gallery.photos.map(({ photoUrl, reviewId }) => ({
    address: photoUrl,
    review: gallery.reviews[reviewId],
  }));
  return (
    <View style={styles.gallery}>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('PDP.reviews.galleryReview.title')}
      </Text>
      <SheetRow
        data={pages}
        keyExtractor={({ address }, index) => `${index} ${address}`}
        getItemLayout={(_, index) => ({ length: SLIDE, offset: SLIDE * index, index })}
        initialNumToRender={4}
        windowSize={5}
        snapToInterval={SLIDE}
        decelerationRate="fast"
        renderItem={({ index }) => (
          <View style={styles.slide}>
            <ImageItem isInGallery productId={productId} pages={pages} index={index} />
          </View>
        )}
      />
    </View>
  );
}

const SLIDE = 110;
const THUMBNAIL = Math.min(DEVICE_WIDTH / 4, SLIDE - 6);

const styles = StyleSheet.create({
  gallery: { gap: 10 },
  title: { ...textStyles.leadStrong, color: COLORS.BLACK },
  slide: { width: SLIDE },
  thumbnail: { width: THUMBNAIL, height: THUMBNAIL, backgroundColor: COLORS.GALLERY },
});
