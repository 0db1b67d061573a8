import type { Animated } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { DEVICE_WIDTH } from '@/constants/device';
import { pictureAddress } from '@/core/components/pictures/pictureAddress';
import { PDPSectionLoader } from '@/core/shared/ProductParts/PDPSectionLoader';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { windowSize } from '@/platform/windowSize';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { setCurrentCarouselIndex } from '@/store/PDP';

import { ProductCarousel } from './ProductCarousel';

interface ProductPicturesProps {
  params: RouteParams['ProductPage'];
  opacity: Animated.Value;
  sheetIndex: SharedValue<number>;
  sheetHeight: number;
  /** Called when a picture should fill the page, or return to its normal size. */
  onZoom: (isZoomedIn: boolean) => void;
  /** Pulls up the sheet over the pictures. */
  pullUp: () => void;
  addToWishlist: () => void;
  likeScale: Animated.Value;
}

/** The picture of the product's tile. It is already cached, so it can be shown while the large picture loads. */
function useTilePicture(productId: string): string | undefined {
  const picture = useAppSelector(({ PLP }) => PLP.productList.find((item) => item.productId === productId)?.image);
  return picture && pictureAddress(picture, DEVICE_WIDTH / 2, windowSize.pixelRatio);
}

/** The pictures of the page's product. While the product loads, shows the picture of the tapped tile. */
export function ProductPictures({ params, onZoom, pullUp, addToWishlist, ...motion }: ProductPicturesProps) {
  const dispatch = useAppDispatch();
  const { product, page, currentCarouselIndex, imageZoomedIn } = useProductPageState();
  const showVideos = useAppSelector(({ featureFlags }) => isFeatureActive(featureFlags, FeatureFlags.Videos_PDP));
  const pictureInList = useTilePicture(params.id);
  const preview = params.tilePicture ?? pictureInList;
  const images = product ? (product.images ?? []) : preview ? [preview] : undefined;
  if (!images) return <PDPSectionLoader sectionName="ProductCarousel" />;
  return (
    <ProductCarousel
      productId={product?.id ?? params.id}
      images={images}
      brand={product?.brand}
      videoId={product?.videoId}
      showVideos={showVideos}
      index={currentCarouselIndex}
      onIndexChange={(index) => dispatch(setCurrentCarouselIndex(index, page))}
      name={product?.name ?? params.productName}
      zoomedIn={imageZoomedIn}
      onTap={() => onZoom(!imageZoomedIn)}
      pullUp={() => !imageZoomedIn && pullUp()}
      addToWishlist={params.isWishlistItem ? undefined : addToWishlist}
      isBestseller={product?.isBestseller}
      isAlmostGone={product?.isAlmostGone}
      {...motion}
    />
  );
}
