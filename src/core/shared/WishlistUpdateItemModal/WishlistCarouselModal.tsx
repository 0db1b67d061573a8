import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useStore } from 'react-redux';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { SheetPage } from '@/core/components/overlays/Sheet';
import { AppImage } from '@/core/components/pictures/AppImage';
import { Swiper } from '@/core/components/pictures/Swiper';
import { ColorSelectorPDP } from '@/core/shared/ProductParts/ColorSelectorPDP';
import { DrawerHeader } from '@/core/shared/ProductParts/DrawerHeader';
import { PDPSectionLoader } from '@/core/shared/ProductParts/PDPSectionLoader';
import { ProductPageContext } from '@/core/shared/ProductParts/productPageState';
import type { WishlistItemRecord } from '@/domain/wishlist';
import { mergedTranslator } from '@/localisation';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { fetchProduct, pageOf, popProductFromPocket } from '@/store/PDP';

import { SizeRows } from './SizeRows';
import { useItemChoice } from './useItemChoice';

interface WishlistCarouselModalProps {
  item: WishlistItemRecord;
  handleClosePopup: () => void;
}

/**
 * A small product page on a sheet over the bag. Call `pushInPocket` before opening the sheet, or the sheet would
 * overwrite the state of a product page that is already open. Closing the sheet restores the state.
 */
export function WishlistCarouselModal({ item, handleClosePopup }: WishlistCarouselModalProps) {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const [page] = useState(() => getState().PDP.page);
  useEffect(() => () => void dispatch(popProductFromPocket(page)), [dispatch, page]);
  const state = useAppSelector(({ PDP }) => pageOf(PDP, page));

  const sheetIndex = useSharedValue(0);
  const product = state?.product;
  const choice = useItemChoice(item, product);
  const move = () => {
    choice.handleMoveItemToBag();
    handleClosePopup();
  };
  // Leave room for the colours, sizes and lengths, since the customer may have to choose.
  const pictureHeight = DEVICE_HEIGHT * 0.7 - 187 - useBottomInset() - (item.hasLength ? 44 : 0);
  if (!state || !product) {
    return <WishlistCarouselModalSkeleton pictureHeight={pictureHeight} handleClosePopup={handleClosePopup} />;
  }

  return (
    <ProductPageContext value={state}>
      <SheetPage footer={<CtaButton choice={choice} isSizeKnown={!!item.size} onPress={move} />}>
        {!!product.images?.length && (
          <Swiper
            // Start another colour at its first picture.
            key={product.id}
            data={product.images}
            renderItem={(address) => (
              <View testID={ACCESSIBILITY_LABELS.PRODUCT_IMAGE}>
                <AppImage source={address} priority="high" style={[styles.picture, { height: pictureHeight }]} />
              </View>
            )}
            accessibilityLabel={product.name}
            style={styles.pictures}
          />
        )}
        <View style={styles.facts}>
          {/* The rating and the heart are visible, but can't be pressed here. */}
          <View pointerEvents="none">
            <DrawerHeader
              isLoaded
              isFromWishlistPdpModal
              isPDP={false}
              name={product.name}
              product={product}
              badges={product.badges}
              finalSale={product.finalSale}
              overallReview={state.overallReview}
              selectedSize={choice.sku?.size.value}
              selectedLength={choice.length}
              bottomSheetIndex={sheetIndex}
              scrollTo={nothing}
              selectSizePressed={nothing}
              addToWishlist={nothing}
            />
          </View>
          {choice.hasColors && (
            <ColorSelectorPDP
              isLoaded
              omitColorsAreLoaded
              colorCode={product.colorCode}
              onSelectColor={(productId) => void dispatch(fetchProduct({ productId }))}
            />
          )}
          <SizeRows choice={choice} />
        </View>
      </SheetPage>
    </ProductPageContext>
  );
}

const nothing = () => undefined;

interface SkeletonProps {
  pictureHeight: number;
  handleClosePopup: () => void;
}

const WishlistCarouselModalSkeleton = ({ pictureHeight, handleClosePopup }: SkeletonProps) => (
  <Pressable aria-hidden tabIndex={-1} onPress={handleClosePopup} testID="wishlist-product-skeleton">
    <View style={[styles.placeholder, { height: pictureHeight }]} />
    <PDPSectionLoader sectionName="BottomSheet" />
  </Pressable>
);

interface CtaButtonProps {
  choice: ReturnType<typeof useItemChoice>;
  /** Whether the wishlist already contains the product in a certain size. */
  isSizeKnown: boolean;
  onPress: () => void;
}

function CtaButton({ choice: { sku, sizes, lengths }, isSizeKnown, onPress }: CtaButtonProps) {
  const needsSize = sizes.length > 0 || lengths.length > 0;
  const text = sku || !needsSize || isSizeKnown ? 'moveToBag' : 'selectSizeCtaLabel';
  return (
    <QAVButtonWithIcon
      label={mergedTranslator.t(`wishlist.carouselEditItemModal.${text}`).toUpperCase()}
      disabled={needsSize && !sku}
      onPress={onPress}
      containerStyle={styles.button}
      testID="button-move-to-bag"
    />
  );
}

const styles = StyleSheet.create({
  // Covers the full width of the sheet.
  pictures: { marginHorizontal: -16 },
  picture: { width: DEVICE_WIDTH },
  placeholder: { backgroundColor: COLORS.GALLERY },
  facts: { gap: 16, paddingTop: 12 },
  button: { width: '100%' },
});
