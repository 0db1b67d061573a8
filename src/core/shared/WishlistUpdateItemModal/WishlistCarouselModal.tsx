import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useStore } from 'react-redux';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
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
  if (!state || !product) return <WishlistCarouselModalSkeleton />;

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
                <AppImage source={address} priority="high" style={styles.picture} />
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

function WishlistCarouselModalSkeleton() {
  return (
    <View aria-hidden testID="wishlist-product-skeleton">
      <View style={[styles.picture, styles.placeholder]} />
      <PDPSectionLoader sectionName="BottomSheet" />
    </View>
  );
}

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

/** Keeps the sizes below the picture visible on small screens, since the customer must choose a size. */
const PICTURE_HEIGHT = Math.min(DEVICE_HEIGHT * 0.42, DEVICE_HEIGHT - 385);

const styles = StyleSheet.create({
  // Covers the full width of the sheet.
  pictures: { marginHorizontal: -16 },
  picture: { width: DEVICE_WIDTH, height: PICTURE_HEIGHT },
  placeholder: { backgroundColor: COLORS.GALLERY },
  facts: { gap: 16, paddingTop: 12 },
  button: { width: '100%' },
});
