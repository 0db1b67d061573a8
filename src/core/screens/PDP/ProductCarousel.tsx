import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Animated as RNAnimated, Image, StyleSheet, Text, View } from 'react-native';
import Animated, {
  Easing,
  Extrapolation,
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import likeIcon from '@/assets/core/wishlist/like-icon.png';
import { isKestrine } from '@/config/brand';
import { isCanada } from '@/config/country';
import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { ICONS, placeholderPictureOf } from '@/constants/icons';
import { FadeContainer } from '@/core/components/motion/FadeContainer';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { ProductBadgeComponent } from '@/core/shared/ProductTile/ProductBadge';
import { isFrench } from '@/localisation/locale';
import { useAppSelector } from '@/store';

import { PictureGallery, type PictureGalleryHandle } from './PictureGallery';
import { useWheelOverPictures } from './useWheelOverPictures';

interface ProductCarouselProps {
  /** Product id of the shown colour. */
  productId: string;
  images: readonly string[];
  brand?: string;
  /** Entry of `images` that stands for the video. A tap doesn't enlarge it. */
  videoId?: string;
  /** Whether videos are enabled. If they are, the video's slide stays empty: this page has no video player. */
  showVideos: boolean;
  /** Index of the current picture. */
  index: number;
  onIndexChange: (index: number) => void;
  name?: string;
  zoomedIn: boolean;
  opacity: RNAnimated.Value;
  /** Position of the sheet over the pictures: -1 closed, 0 down, 1 up. */
  sheetIndex: SharedValue<number>;
  /** Height of the sheet while it is down. */
  sheetHeight: number;
  onTap: () => void;
  /** Called when the mouse wheel scrolls down over the pictures. */
  pullUp: () => void;
  addToWishlist?: () => void;
  /** Scale of the heart that appears over the pictures after a double tap or a press on the heart button. */
  likeScale: RNAnimated.Value;
  isBestseller?: boolean;
  isAlmostGone?: boolean;
}

/** The product's pictures, behind the sheets. */
export function ProductCarousel({
  productId,
  images,
  brand,
  videoId,
  showVideos,
  index,
  onIndexChange,
  name,
  zoomedIn,
  opacity,
  sheetIndex,
  sheetHeight,
  onTap,
  pullUp,
  addToWishlist,
  likeScale,
  isBestseller,
  isAlmostGone,
}: ProductCarouselProps) {
  const isVideo = (slide: number) => !!videoId && images[slide] === videoId;
  const [isEnlarged, setEnlarged] = useState(false);
  const gallery = useRef<PictureGalleryHandle>(null);
  const carousel = useWheelOverPictures((step) => gallery.current?.turn(step), pullUp);
  const firstImage = images[0];
  // Load the visible picture first: with a slow connection, its neighbours would delay it.
  const [settledDeck, setSettledDeck] = useState<string>();
  const isWaiting = (slide: number) => slide !== index && settledDeck !== firstImage;
  // Start with the first picture after a change of colour and on each return to the page.
  useFocusEffect(
    useCallback(() => {
      if (firstImage !== undefined) gallery.current?.showFirst();
    }, [firstImage]),
  );

  const height = useSharedValue(zoomedIn ? DEVICE_HEIGHT : SLIDE_HEIGHT);
  useEffect(() => {
    height.set(withTiming(zoomedIn ? DEVICE_HEIGHT : SLIDE_HEIGHT, GROWTH));
  }, [height, zoomedIn]);
  const groundStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(sheetIndex.get(), [0, 1], [COLORS.WHITE, COLORS.BLACK]),
  }));
  const slideStyle = useAnimatedStyle(() => {
    const follow = (up: number, down: number) => interpolate(sheetIndex.get(), [0, 1], [down, up], Extrapolation.CLAMP);
    return {
      height: height.get(),
      marginTop: follow(-0.02 * DEVICE_HEIGHT, 0),
      opacity: follow(0.5, 1),
      transform: [{ scale: follow(0.9, 1) }],
    };
  });

  return (
    <Animated.View ref={carousel} style={[styles.carousel, groundStyle]}>
      <Animated.View style={[styles.slide, slideStyle]}>
        <FadeContainer
          opacity={opacity}
          containerStyle={styles.fill}
          content={
            images.length > 0 ? (
              <PictureGallery
                ref={gallery}
                count={images.length}
                renderPicture={(slide) =>
                  showVideos && isVideo(slide) ? null : (
                    // `key` removes the previous colour's picture at once. Otherwise that picture would stay until the
                    // next picture has loaded.
                    <ProductImage
                      key={productId}
                      address={isWaiting(slide) ? undefined : images[slide]}
                      zoomedIn={zoomedIn}
                      onSettled={() => setSettledDeck(firstImage)}
                    />
                  )
                }
                onIndexChange={onIndexChange}
                onTap={() => !isVideo(index) && onTap()}
                onDoubleTap={() => addToWishlist?.()}
                onEnlarge={setEnlarged}
                name={name}
                testID={ACCESSIBILITY_LABELS.PRODUCT_CAROUSEL}
              />
            ) : (
              <NoPicture source={placeholderPictureOf(brand)} zoomedIn={zoomedIn} />
            )
          }
        />
      </Animated.View>
      {!zoomedIn && (
        <>
          {!(isKestrine() && isCanada()) && (isAlmostGone || isBestseller) && (
            <View style={styles.badge} pointerEvents="none">
              <ProductBadgeComponent isAlmostGone={isAlmostGone} isBestseller={isBestseller} style={styles.ribbon} />
            </View>
          )}
          {images.length > 0 && <ProductImageIndex index={index} length={images.length} sheetHeight={sheetHeight} />}
        </>
      )}
      {/* While a picture is enlarged, hide the heart instead of removing it. A heart that is removed during its
          animation would reappear afterwards. */}
      <RNAnimated.View
        aria-hidden
        pointerEvents="none"
        style={[
          styles.like,
          (zoomedIn || isEnlarged) && styles.hidden,
          { transform: [{ scale: likeScale.interpolate(NEVER_NEGATIVE) }] },
        ]}
      >
        <Image source={likeIcon} />
      </RNAnimated.View>
    </Animated.View>
  );
}

interface ProductImageIndexProps {
  index: number;
  length: number;
  sheetHeight: number;
}

/** Shows the number of the current picture, just above the sheet. */
const ProductImageIndex = ({ index, length, sheetHeight }: ProductImageIndexProps) => (
  <View aria-hidden pointerEvents="none" style={[styles.counter, { bottom: sheetHeight + 10 }]}>
    <Text style={styles.count}>{`${index + 1}/${length}`}</Text>
  </View>
);

const NoPicture = ({ source, zoomedIn }: { source: number; zoomedIn: boolean }) => (
  <AppImage source={source} contentFit={zoomedIn ? 'cover' : 'contain'} style={styles.noPicture} />
);

interface ProductImageProps {
  /** Missing until the picture may load. */
  address: string | undefined;
  zoomedIn: boolean;
  /** Called when the picture has loaded or failed. */
  onSettled: () => void;
}

function ProductImage({ address, zoomedIn, onSettled }: ProductImageProps) {
  const [failed, setFailed] = useState<string>();
  const isOffline = useAppSelector(({ network }) => !network.hasNetworkConnection);
  const [isLoaded, setLoaded] = useState(false);
  const [hasGrown, setGrown] = useState(zoomedIn);
  if (zoomedIn && !hasGrown) setGrown(true);
  const hasFailed = address != null && failed === address;
  return (
    <View style={styles.frame} testID={ACCESSIBILITY_LABELS.PRODUCT_IMAGE_WRAPPER}>
      {/* Keep a failed picture mounted, so that it can load when the connection returns. */}
      <AppImage
        source={address}
        priority="high"
        isResized={hasGrown}
        style={styles.picture}
        onLoad={() => {
          setFailed(undefined);
          setLoaded(true);
          onSettled();
        }}
        onError={() => {
          setFailed(address);
          onSettled();
        }}
        testID={ACCESSIBILITY_LABELS.PRODUCT_IMAGE}
      />
      {(hasFailed || (isOffline && !isLoaded)) && (
        <NoPicture
          source={isFrench() ? ICONS.EMPTY_PRODUCT_IMAGE_FR : ICONS.EMPTY_PRODUCT_IMAGE_EN}
          zoomedIn={zoomedIn}
        />
      )}
    </View>
  );
}

const SLIDE_HEIGHT = DEVICE_HEIGHT * 0.7;
const GROWTH = { duration: 500, easing: Easing.inOut(Easing.quad) };
/** Prevents a negative scale: the spring animation can pass 0 for one frame before it stops. */
const NEVER_NEGATIVE = { inputRange: [0, 1], outputRange: [0, 1], extrapolateLeft: 'clamp' as const };

const styles = StyleSheet.create({
  carousel: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  // Hides the neighbouring pictures while the slide is scaled down.
  slide: { overflow: 'hidden' },
  fill: { flex: 1 },
  // The colour is visible until the picture has loaded.
  frame: { flex: 1, backgroundColor: COLORS.GALLERY },
  picture: { width: DEVICE_WIDTH, flex: 1 },
  noPicture: { ...StyleSheet.absoluteFill, backgroundColor: COLORS.WHITE },
  badge: { position: 'absolute', top: 100, left: 0, minWidth: DEVICE_WIDTH * 0.28 },
  ribbon: { height: 'auto', paddingHorizontal: 15, paddingVertical: 8 },
  like: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: DEVICE_WIDTH,
    height: DEVICE_WIDTH * 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 40 },
    shadowOpacity: 0.35,
    shadowRadius: 35,
  },
  hidden: { opacity: 0 },
  counter: {
    position: 'absolute',
    left: 15,
    paddingHorizontal: 5,
    borderRadius: 4,
    backgroundColor: 'rgba(255, 255, 255, 0.48)',
  },
  count: { ...textStyles.tiny, lineHeight: 16, letterSpacing: 0.98, color: COLORS.BLACK },
});
