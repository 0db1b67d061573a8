import type { BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useFocusEffect } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { analyticsPDProductClickOnInformation, INFORMATION_EVENT } from '@/analytics/customEvents';
import { getAnalyticsScreenPath, SCREEN_NAME } from '@/analytics/screenViews';
import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { KEYS, STACKS, TAB } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { outOfReach } from '@/core/components/inputs/browserKeys';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { FadeContainer } from '@/core/components/motion/FadeContainer';
import { pictureAddress } from '@/core/components/pictures/pictureAddress';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import { ColorSelectorPDP } from '@/core/shared/ProductParts/ColorSelectorPDP';
import { DrawerHeader } from '@/core/shared/ProductParts/DrawerHeader';
import { PDPSectionLoader } from '@/core/shared/ProductParts/PDPSectionLoader';
import { ProductPageContext } from '@/core/shared/ProductParts/productPageState';
import { SWATCH_SIZE } from '@/core/shared/ProductParts/swatchSizes';
import { useCartErrors } from '@/core/shared/useCartErrors';
import { useScreenViewAnalyticsPDP } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import { onBackKey } from '@/platform/backKey';
import { windowSize } from '@/platform/windowSize';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { setLoyaltyPopupVisible } from '@/store/loyalty';
import {
  fetchProduct,
  isProductLoaded,
  isRestockOptionAvailable,
  setCurrentCarouselIndex,
  tapOnZoom,
} from '@/store/PDP';
import { STATUS } from '@/store/status';

import { BANNER_HEIGHT, BottomStickyBanner } from './BottomStickyBanner';
import { CustomBackdrop } from './CustomBackdrop';
import { BagAddedIcon, BellIcon } from './icons';
import { Notice, NOTICE_MS, popUp, takeAway } from './notices';
import { type OverlayContent, OverlaySheet, type OverlaySheetHandle } from './OverlaySheet';
import { HANDLE_HEIGHT, PageSheet, type PageSheetHandle, SHEET_UP } from './PageSheet';
import { ProductCarousel } from './ProductCarousel';
import { ProductInformation } from './ProductInformation';
import { Refs, scrollInTheFirstDrawer } from './Refs';
import { SizeAndFitOverSizes } from './SizeAndFitOverSizes';
import { SizeSelector } from './SizeSelector';
import { useAddedNotice } from './useBagOutcome';
import { useOwnPage } from './useOwnPage';
import { sizesOf, useProductActions } from './useProductActions';
import { useProductViews } from './useProductViews';
import { useRecommendations } from './useRecommendations';

const { DETAILS, SIZE_CHART, FIND_IN_STORE } = INFORMATION_EVENT.FROM_PRODUCT;

type ProductPageProps = StackScreenProps<RouteParams, 'ProductPage'>;

/** The tile's picture, already cached: shown until the large one has loaded. */
function useTilePicture(productId: string): string | undefined {
  const picture = useAppSelector(({ PLP }) => PLP.productList.find((item) => item.productId === productId)?.image);
  return picture && pictureAddress(picture, DEVICE_WIDTH / 2, windowSize.pixelRatio);
}

/** A guest who was led here by a link isn't invited to the rewards programme on the way home. */
function useNoInvitation(isFromLink: boolean): void {
  const dispatch = useAppDispatch();
  const isGuest = !useAppSelector(loggedIn);
  useFocusEffect(
    useCallback(() => {
      if (isFromLink && isGuest) dispatch(setLoyaltyPopupVisible(false));
    }, [dispatch, isFromLink, isGuest]),
  );
}

/** One product: its pictures, and on a sheet over them what there is to know and to choose. */
export function ProductPage({ navigation, route }: ProductPageProps) {
  const { params } = route;
  const dispatch = useAppDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const state = useOwnPage(navigation, params.id);
  const { product, page, selectedSize, selectedLength } = state;
  const pictureInList = useTilePicture(params.id);
  const preview = params.tilePicture ?? pictureInList;

  const categories = useAppSelector(({ subCategories }) => subCategories);
  useScreenViewAnalyticsPDP(
    SCREEN_NAME.PRODUCT,
    getAnalyticsScreenPath(navigation.getState().routes, categories, params.productName),
  );
  useProductViews(product, params);
  useRecommendations(product?.id);
  useNoInvitation(params.cameFrom === 'link');

  const sheet = useRef<PageSheetHandle>(null);
  const scroll = useRef<BottomSheetScrollViewMethods>(null);
  const sheetIndex = useSharedValue(0);
  const [isSheetUp, setSheetUp] = useState(false);
  const areReviewsWanted = useRef(false);
  const [registerScroll] = useState(() => Refs.setRef('scroll'));
  const [heights, setHeights] = useState({ head: 0, banner: BANNER_HEIGHT });
  const sheetHeight = Math.max(
    LOWEST_SHEET - (isiOS() ? 0.74 * bottom : 0),
    HANDLE_HEIGHT + heights.head + COLORS_HEIGHT + heights.banner,
  );

  const [hasChosenSize, setHasChosenSize] = useState(false);
  const [opacity] = useState(() => new Animated.Value(1));
  const [likeScale] = useState(() => new Animated.Value(0));
  const [notices] = useState(() => ({
    added: new Animated.Value(0),
    restock: new Animated.Value(0),
    selectSize: new Animated.Value(0),
  }));
  const flash = useSharedValue(0);

  const resetUIVariables = () => sheet.current?.snapToIndex(0);
  const raiseSheet = () => sheet.current?.snapToIndex(1);
  const isMember = useAppSelector(loggedIn);
  const [wasMember, setWasMember] = useState(isMember);
  const [hasSignInChanged, setSignInChanged] = useState(false);
  if (wasMember !== isMember) {
    setWasMember(isMember);
    setSignInChanged(true);
  }
  // Whoever signs in again may have another bag.
  const isEditing = !!params.itemId && !hasSignInChanged;
  const actions = useProductActions({
    navigation,
    params,
    page,
    isEditing,
    opacity,
    flash,
    restockNotice: notices.restock,
    likeScale,
    hasChosenSize,
    resetUIVariables,
  });

  const isJustAdded = useAddedNotice({
    page,
    isLoaded: !!product,
    navigation,
    notice: notices.added,
    onAdded() {
      resetUIVariables();
      actions.CTAClicked(NOTICE_MS.added);
    },
  });
  useCartErrors(navigation);
  const heldSku = useAppSelector(({ cartNew }) => cartNew.heldSku);

  const openOpenFindInStoreNotification = () => {
    popUp(notices.selectSize, NOTICE_MS.other);
    actions.CTAClicked(NOTICE_MS.other);
  };
  useEffect(() => {
    if (selectedSize && takeAway(notices.selectSize)) flash.set(withTiming(0, { duration: 150 }));
  }, [flash, notices, selectedSize]);
  const goToReviews = () => {
    areReviewsWanted.current = true;
    if (isSheetUp) scrollInTheFirstDrawer();
  };
  // What loads above the reviews pushes them down: the page follows them until the customer moves on.
  const followReviews = () => {
    if (isSheetUp && areReviewsWanted.current) scrollInTheFirstDrawer();
  };
  const leaveReviews = () => {
    areReviewsWanted.current = false;
  };
  const onSheetMoved = (index: number) => {
    setSheetUp(index === 1);
    if (index === 1) {
      if (areReviewsWanted.current) scrollInTheFirstDrawer();
      return;
    }
    scroll.current?.scrollTo({ y: 0, animated: false });
    // While it is on its way up, it also reports its lower place when its head grows.
    if (isSheetUp) leaveReviews();
  };
  const goToSizes = () => {
    leaveReviews();
    if (isSheetUp) openOpenFindInStoreNotification();
    raiseSheet();
    scroll.current?.scrollTo({ y: 0, animated: true });
  };

  const overlay = useRef<OverlaySheetHandle>(null);
  const [isOverlayOpen, setOverlayOpen] = useState(false);
  const openOverlay = (content: OverlayContent, skuId = state.selectedSkuId) => {
    analyticsPDProductClickOnInformation(content, skuId ?? '');
    overlay.current?.open(content);
  };
  const findInStore = () => {
    const skuId = actions.chosenSkuId();
    if (skuId) openOverlay(FIND_IN_STORE, skuId);
    else openOpenFindInStoreNotification();
  };

  const flags = useAppSelector(({ featureFlags }) => featureFlags);
  const sizes = product ? sizesOf(product, selectedLength) : [];
  const chosenSku = sizes.find(({ size }) => size.value === selectedSize);
  const canBeRestocked = isRestockOptionAvailable(chosenSku?.inventory, flags);

  const toggleZoom = () => {
    const isZoomedIn = !state.imageZoomedIn;
    dispatch(tapOnZoom(isZoomedIn, page));
    if (isZoomedIn) sheet.current?.close();
    else resetUIVariables();
  };

  const onBackButtonPress = () => {
    if (params.cameFrom) navigation.navigate(STACKS.HOME_STACK, { screen: KEYS.HOME });
    else navigation.goBack();
  };
  const onKey = useEffectEvent(() => {
    if (!product || !navigation.isFocused()) return false;
    onBackButtonPress();
    return true;
  });
  // While a picture fills the page there is no back button to hear the key.
  useEffect(() => onBackKey(() => onKey()), []);

  const caption = () => {
    if (canBeRestocked) return mergedTranslator.t('PDP.notifyMe.button');
    if (isJustAdded) return mergedTranslator.t('PDP.addToBagCaptionAdded');
    if (isEditing) return mergedTranslator.t('PDP.updateProductBtnCaption');
    if (isMember) return mergedTranslator.t('PDP.addToBagCaptionDefault');
    return mergedTranslator.t(hasSignInChanged ? 'authentication.signUp.title' : 'PDP.createAccountCTA');
  };

  // The promotion from the tile only applies to the colour that was tapped.
  const promotion = (product?.id === params.id && params.promotion) || product?.promotionText;
  const hasFailed = !product && state.status === STATUS.ERROR;
  const images = product ? (product.images ?? []) : preview ? [preview] : undefined;
  return (
    <ProductPageContext value={state}>
      <View style={styles.page}>
        <View style={styles.page} {...outOfReach(isOverlayOpen)}>
          <CustomBackdrop animatedIndex={sheetIndex} />
          {hasFailed ? (
            <EmptyBody>
              <EmptyBody.Header containerStyle={styles.failure}>
                {mergedTranslator.t('toasts.ProductActions.fetchProduct')}
              </EmptyBody.Header>
              <BottomButton
                buttonText={mergedTranslator.t('tagScanner.notFoundButtonText')}
                onPressExtra={() => void dispatch(fetchProduct({ productId: params.id }))}
              />
            </EmptyBody>
          ) : (
            <>
              {images ? (
                <ProductCarousel
                  productId={product?.id ?? params.id}
                  images={images}
                  brand={product?.brand}
                  videoId={product?.videoId}
                  showVideos={isFeatureActive(flags, FeatureFlags.Videos_PDP)}
                  index={state.currentCarouselIndex}
                  onIndexChange={(index) => dispatch(setCurrentCarouselIndex(index, page))}
                  name={product?.name ?? params.productName}
                  zoomedIn={state.imageZoomedIn}
                  opacity={opacity}
                  sheetIndex={sheetIndex}
                  sheetHeight={sheetHeight}
                  onTap={toggleZoom}
                  addToWishlist={params.isWishlistItem ? undefined : actions.addToWishlist}
                  likeScale={likeScale}
                  isBestseller={product?.isBestseller}
                  isAlmostGone={product?.isAlmostGone}
                />
              ) : (
                <PDPSectionLoader sectionName="ProductCarousel" />
              )}
              <PageSheet
                ref={sheet}
                index={0}
                snapPoints={[sheetHeight, SHEET_UP]}
                animatedIndex={sheetIndex}
                enableContentPanningGesture={!!product}
                onChange={onSheetMoved}
                pullUp={() => !isSheetUp && raiseSheet()}
                onUse={leaveReviews}
              >
                {product ? (
                  <>
                    <View
                      style={styles.head}
                      onLayout={({ nativeEvent: { layout } }) =>
                        setHeights((known) => ({ ...known, head: layout.height }))
                      }
                    >
                      <DrawerHeader
                        isPDP
                        isLoaded={isProductLoaded(state)}
                        name={product.name}
                        product={product}
                        badges={product.badges}
                        finalSale={product.finalSale}
                        promotion={promotion}
                        overallReview={state.overallReview}
                        selectedSize={selectedSize}
                        selectedLength={selectedLength}
                        bottomSheetIndex={sheetIndex}
                        scrollTo={goToReviews}
                        selectSizePressed={raiseSheet}
                        addToWishlist={actions.addToWishlist}
                      />
                    </View>
                    <BottomSheetScrollView
                      ref={(view) => {
                        scroll.current = view;
                        registerScroll(view);
                      }}
                      bounces={false}
                      onContentSizeChange={followReviews}
                      automaticallyAdjustKeyboardInsets
                      keyboardShouldPersistTaps="handled"
                      contentContainerStyle={[styles.content, { paddingBottom: heights.banner + 24 }]}
                    >
                      <View style={styles.colors}>
                        <ColorSelectorPDP
                          colorCode={product.colorCode}
                          onSelectColor={actions.selectColor}
                          disabled={actions.colorChanging}
                          isLoaded={isProductLoaded(state)}
                          promotion={params.promotion}
                        />
                      </View>
                      {/* Reached by keyboard while it lies below the screen's edge. */}
                      <View
                        style={styles.information}
                        onFocus={() => {
                          leaveReviews();
                          if (!isSheetUp) raiseSheet();
                        }}
                      >
                        <ProductInformation
                          product={product}
                          tab={params.tab ?? TAB.HOME}
                          openShopSimilar={actions.openShopSimilar}
                          join={actions.join}
                        >
                          <SizeAndFitOverSizes onPressSizeChart={() => openOverlay(SIZE_CHART)} />
                          <FadeContainer
                            opacity={opacity}
                            content={
                              <SizeSelector
                                sizes={sizes}
                                lengths={product.hasLengths && product.lengths}
                                availableLengths={Array.isArray(product.skus) ? [] : Object.keys(product.skus)}
                                selectedSize={selectedSize}
                                selectedLength={selectedLength}
                                featureFlags={flags}
                                isLoaded={isProductLoaded(state)}
                                onSelectSizePress={(_size, skuId) => actions.selectSizeOf(skuId)}
                                selectLength={actions.chooseLength}
                                openDetails={() => openOverlay(DETAILS)}
                                openSizeChart={() => openOverlay(SIZE_CHART)}
                                openFindInStore={findInStore}
                              />
                            }
                          />
                        </ProductInformation>
                      </View>
                    </BottomSheetScrollView>
                  </>
                ) : (
                  <PDPSectionLoader sectionName="BottomSheet" />
                )}
              </PageSheet>
              {product && !state.imageZoomedIn && (
                <BottomStickyBanner
                  picture={product.images?.[0]}
                  colorLabel={product.colorName}
                  sku={chosenSku}
                  sizeSelected={selectedSize}
                  price={state.selectedPrice}
                  addToBagText={caption()}
                  addToBagPressed={canBeRestocked ? actions.askForRestock : actions.addToBag}
                  isBusy={!!heldSku && heldSku === state.selectedSkuId}
                  selectSizePressed={goToSizes}
                  drawerUp={isSheetUp}
                  sizeSelectedAtLeastOnce={hasChosenSize}
                  setSizeSelectedAtLeastOnce={setHasChosenSize}
                  opacity={opacity}
                  flash={flash}
                  bottomInset={bottom}
                  onLayout={({ nativeEvent: { layout } }) =>
                    setHeights((known) => ({ ...known, banner: layout.height }))
                  }
                />
              )}
            </>
          )}
          {!state.imageZoomedIn && (
            <View style={[styles.bar, { top: Math.max(top, DEVICE_HEIGHT * 0.05) }]} pointerEvents="box-none">
              <BackButton navigation={navigation} onPress={onBackButtonPress} />
              <CartButton
                navigation={navigation}
                route={route}
                onPressExtra={resetUIVariables}
                testID={TEST_IDS.PDP_SCREEN.HEADER_BUTTON_BAG}
              />
            </View>
          )}
        </View>
        <OverlaySheet ref={overlay} onOpenChange={setOverlayOpen} />
        <Notice
          value={notices.added}
          text={mergedTranslator.t('PDP.addToBagTopNotificationAdded')}
          icon={<BagAddedIcon />}
          onPress={() => navigation.navigate(STACKS.CART_STACK, { screen: KEYS.CART })}
        />
        <Notice
          value={notices.restock}
          text={mergedTranslator.t('PDP.notifyMe.notificationActivated')}
          icon={<BellIcon />}
        />
        <Notice value={notices.selectSize} text={mergedTranslator.t('PDP.pleaseSelectSize')} icon={<BellIcon />} />
      </View>
    </ProductPageContext>
  );
}

/** Of the sheet while it is down. */
const LOWEST_SHEET = isiOS() ? DEVICE_HEIGHT * 0.33 : 241.4;
const COLORS_HEIGHT = SWATCH_SIZE + 16;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.WHITE },
  head: { paddingHorizontal: 16 },
  content: { gap: 16 },
  colors: { paddingHorizontal: 16 },
  information: { gap: 16 },
  failure: { marginBottom: 28 },
  bar: { position: 'absolute', left: 16, right: 16, flexDirection: 'row', justifyContent: 'space-between' },
});
