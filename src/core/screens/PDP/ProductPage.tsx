import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { analyticsPDProductClickOnInformation, INFORMATION_EVENT } from '@/analytics/customEvents';
import { getAnalyticsScreenPath, SCREEN_NAME } from '@/analytics/screenViews';
import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, isiOS } from '@/constants/device';
import { KEYS, NAV, STACKS, TAB } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { inertProps, tabFromChoice } from '@/core/components/inputs/browserKeys';
import { useFocusReturn } from '@/core/components/inputs/useFocusReturn';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { useHeaderTop } from '@/core/components/layout/screenEdges';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import { ProductPageContext } from '@/core/shared/ProductParts/productPageState';
import { SWATCH_SIZE } from '@/core/shared/ProductParts/swatchSizes';
import { useScreenViewAnalyticsPDP } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import { onBackKey, onCloseKey } from '@/platform/backKey';
import { NavigationService } from '@/routing/NavigationService';
import { useAppDispatch, useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { setLoyaltyPopupVisible } from '@/store/loyalty';
import { fetchProduct, sizesIn, tapOnZoom } from '@/store/PDP';
import { STATUS } from '@/store/status';
import { ToastReset } from '@/store/toasts';

import { BANNER_HEIGHT, BottomStickyBanner } from './BottomStickyBanner';
import { CustomBackdrop } from './CustomBackdrop';
import { BagAddedIcon, BellIcon } from './icons';
import { Notice } from './notices';
import { type OverlayContent, OverlaySheet, type OverlaySheetHandle } from './OverlaySheet';
import { openSignIn, type ProductPageProps } from './pageGetter';
import { HANDLE_HEIGHT } from './PageSheet';
import { ProductInformation } from './ProductInformation';
import { ProductPictures } from './ProductPictures';
import { ProductSheet, type ProductSheetHandle } from './ProductSheet';
import { SizeSection } from './SizeSection';
import { useBagButton } from './useBagButton';
import { useHeart } from './useHeart';
import { useOpenShopSimilar } from './useOpenShopSimilar';
import { useOwnPage } from './useOwnPage';
import { type ProductNotices, useProductNotices } from './useProductNotices';
import { useProductViews } from './useProductViews';
import { useRecommendations } from './useRecommendations';
import { useSizeChoice } from './useSizeChoice';

const { FIND_IN_STORE } = INFORMATION_EVENT.FROM_PRODUCT;

/**
 * Cancels the invitation to the rewards programme for guests who opened the page through a link. Otherwise the
 * invitation would appear when they return to the home screen.
 */
function useNoInvitation(isFromLink: boolean): void {
  const dispatch = useAppDispatch();
  const isGuest = !useAppSelector(loggedIn);
  useFocusEffect(
    useCallback(() => {
      if (isFromLink && isGuest) dispatch(setLoyaltyPopupVisible(false));
    }, [dispatch, isFromLink, isGuest]),
  );
}

/** Shows one product: its pictures, and a sheet over them with the information and the choices. */
export function ProductPage({ navigation, route }: ProductPageProps) {
  const dispatch = useAppDispatch();
  const { params } = route;
  const { bottom } = useSafeAreaInsets();
  const state = useOwnPage({ navigation, route });
  const { product, page, selectedSize, selectedLength } = state;

  const categories = useAppSelector(({ subCategories }) => subCategories);
  useScreenViewAnalyticsPDP(
    SCREEN_NAME.PRODUCT,
    getAnalyticsScreenPath(navigation.getState().routes, categories, params.productName),
  );
  useProductViews(product, params);
  useRecommendations(product?.id);
  useNoInvitation(params.cameFrom === 'link');

  const sheet = useRef<ProductSheetHandle>(null);
  const sheetIndex = useSharedValue(0);
  const [isSheetUp, setSheetUp] = useState(false);
  const resetUIVariables = () => sheet.current?.lower();
  const [heights, setHeights] = useState({ head: 0, banner: BANNER_HEIGHT });
  const sheetHeight = Math.max(
    LOWEST_SHEET - (isiOS() ? 0.74 * bottom : 0),
    HANDLE_HEIGHT + heights.head + COLORS_HEIGHT + heights.banner,
  );

  const notices = useProductNotices(selectedSize);
  const choice = useSizeChoice(page);
  const heart = useHeart(navigation, page);
  const openShopSimilar = useOpenShopSimilar(navigation, page);
  const sku = product
    ? sizesIn(product.skus, selectedLength).find(({ size }) => size.value === selectedSize)
    : undefined;
  const bagButton = useBagButton({
    navigation,
    params,
    state,
    sku,
    keepSize: choice.keepSize,
    notices,
    resetUIVariables,
  });
  const goToCart = () => navigation.navigate(STACKS.CART_STACK, { screen: KEYS.CART });
  const goToSizes = () => {
    if (isSheetUp) notices.openOpenFindInStoreNotification();
    sheet.current?.goToSizes();
  };

  const overlay = useRef<OverlaySheetHandle>(null);
  const [isOverlayOpen, setOverlayOpen] = useState(false);
  const below = useFocusReturn(isOverlayOpen);
  const openOverlay = (content: OverlayContent, skuId?: string) => {
    analyticsPDProductClickOnInformation(content, skuId ?? state.selectedSkuId ?? '');
    overlay.current?.open(content);
  };
  const findInStore = () => {
    const skuId = choice.chosenSkuId();
    if (skuId) openOverlay(FIND_IN_STORE, skuId);
    else notices.openOpenFindInStoreNotification();
  };

  const zoom = (isZoomedIn: boolean) => {
    dispatch(tapOnZoom(isZoomedIn, page));
    if (isZoomedIn) sheet.current?.close();
    else resetUIVariables();
  };
  const onKey = useEffectEvent(() => {
    if (!navigation.isFocused()) return false;
    if (state.imageZoomedIn) zoom(false);
    else NavigationService.leaveScreen();
    return true;
  });
  // `BackButton` alone isn't enough for the back key: the button isn't rendered while a picture fills the page, and on
  // Android the back key never calls the button's `onPress`.
  useEffect(() => onBackKey(() => onKey()), []);
  const { imageZoomedIn } = state;
  useEffect(() => (imageZoomedIn ? onCloseKey(() => onKey()) : undefined), [imageZoomedIn]);

  const hasFailed = !product && state.status === STATUS.ERROR;
  return (
    <ProductPageContext value={state}>
      <View style={styles.page}>
        {/* This view keeps the bar below the overlay sheet: the bar's `zIndex` only applies within its parent. */}
        <View style={styles.page}>
          {/* Rendered before the content below it, so that it comes first in the focus order. */}
          {!state.imageZoomedIn && <PageBar navigation={navigation} route={route} onPressBag={resetUIVariables} />}
          <View ref={below} style={styles.page} {...inertProps(isOverlayOpen)} {...tabToBag}>
            <CustomBackdrop animatedIndex={sheetIndex} />
            {hasFailed && <ProductFailure productId={params.id} />}
            {!hasFailed && (
              <ProductPictures
                params={params}
                opacity={choice.opacity}
                sheetIndex={sheetIndex}
                sheetHeight={sheetHeight}
                onZoom={zoom}
                pullUp={() => !isSheetUp && sheet.current?.raise()}
                addToWishlist={heart.addToWishlist}
                likeScale={heart.likeScale}
              />
            )}
            {!hasFailed && (
              <ProductSheet
                ref={sheet}
                params={params}
                height={sheetHeight}
                animatedIndex={sheetIndex}
                isUp={isSheetUp}
                onMove={setSheetUp}
                headHeight={heights.head}
                onHeadHeight={(head) => setHeights((known) => ({ ...known, head }))}
                footHeight={heights.banner}
                choice={choice}
                addToWishlist={heart.addToWishlist}
              >
                {product && (
                  <ProductInformation
                    product={product}
                    tab={params.tab ?? TAB.HOME}
                    openShopSimilar={openShopSimilar}
                    join={() => openSignIn(navigation, { key: NAV.TABS.LANDING_SIGN_UP })}
                  >
                    <SizeSection choice={choice} openOverlay={openOverlay} openFindInStore={findInStore} />
                  </ProductInformation>
                )}
              </ProductSheet>
            )}
            {product && !state.imageZoomedIn && (
              <BottomStickyBanner
                {...bagButton}
                sku={sku}
                selectSizePressed={goToSizes}
                drawerUp={isSheetUp}
                sizeSelectedAtLeastOnce={choice.hasChosenSize}
                setSizeSelectedAtLeastOnce={choice.setHasChosenSize}
                opacity={choice.opacity}
                flash={notices.flash}
                onLayout={({ nativeEvent: { layout } }) => {
                  // In a browser the height is 0 while another page covers this one. Ignore that value, or the sheet
                  // would lose its scroll position.
                  if (layout.height) setHeights((known) => ({ ...known, banner: layout.height }));
                }}
              />
            )}
          </View>
        </View>
        <OverlaySheet ref={overlay} onOpenChange={setOverlayOpen} />
        <PageNotices {...notices} onPressAdded={goToCart} />
      </View>
    </ProductPageContext>
  );
}

interface PageBarProps extends ProductPageProps {
  onPressBag: () => void;
}

/** The back button and the bag button, over the pictures. */
const PageBar = ({ navigation, route, onPressBag }: PageBarProps) => (
  // Slightly higher than other headers on iPhones with a Dynamic Island. Otherwise, the bag button would cover the heart of
  // the pulled-up sheet. Don't move the buttons further up: iPhones ignore taps on the status bar.
  <View style={[styles.bar, { top: Math.min(useHeaderTop(), DEVICE_HEIGHT * 0.063) }]} pointerEvents="box-none">
    <BackButton navigation={navigation} onPress={NavigationService.leaveScreen} />
    <CartButton
      navigation={navigation}
      route={route}
      onPressExtra={onPressBag}
      testID={TEST_IDS.PDP_SCREEN.HEADER_BUTTON_BAG}
    />
  </View>
);

function ProductFailure({ productId }: { productId: string }) {
  const dispatch = useAppDispatch();
  const retry = () => {
    // Remove the error message of the previous attempt.
    dispatch(ToastReset());
    void dispatch(fetchProduct({ productId }));
  };
  return (
    <EmptyBody>
      <EmptyBody.Header containerStyle={styles.failure}>
        {mergedTranslator.t('toasts.ProductActions.fetchProduct')}
      </EmptyBody.Header>
      <BottomButton buttonText={mergedTranslator.t('tagScanner.notFoundButtonText')} onPressExtra={retry} />
    </EmptyBody>
  );
}

type PageNoticesProps = Pick<ProductNotices, 'added' | 'restock' | 'selectSize'> & { onPressAdded: () => void };

const PageNotices = ({ added, restock, selectSize, onPressAdded }: PageNoticesProps) => (
  <>
    <Notice
      value={added}
      text={mergedTranslator.t('PDP.addToBagTopNotificationAdded')}
      icon={<BagAddedIcon />}
      onPress={onPressAdded}
    />
    <Notice value={restock} text={mergedTranslator.t('PDP.notifyMe.notificationActivated')} icon={<BellIcon />} />
    <Notice value={selectSize} text={mergedTranslator.t('PDP.pleaseSelectSize')} icon={<BellIcon />} />
  </>
);

const tabToBag = tabFromChoice(
  ACCESSIBILITY_LABELS.SIZE_OPTIONS_SWIPER_CONTAINER,
  TEST_IDS.PDP_SCREEN.BOTTOM_STICKY_BANNER.ADD_TO_BAG_OR_NOTIFY_ME,
);

/** Minimum height of the sheet while it is down. */
const LOWEST_SHEET = isiOS() ? DEVICE_HEIGHT * 0.33 : 241.4;
const COLORS_HEIGHT = SWATCH_SIZE + 16;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.WHITE },
  failure: { marginBottom: 28 },
  bar: {
    position: 'absolute',
    left: 16,
    right: 16,
    zIndex: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
});
