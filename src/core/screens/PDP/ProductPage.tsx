import { useFocusEffect } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'react-redux';

import { getAnalyticsScreenPath, SCREEN_NAME } from '@/analytics/screenViews';
import { isUSA } from '@/config/country';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isAndroid } from '@/constants/device';
import { KEYS, STACKS } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { AppImage } from '@/core/components/pictures/AppImage';
import { pictureAddress } from '@/core/components/pictures/pictureAddress';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import { useScreenViewAnalyticsPDP } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import { windowSize } from '@/platform/windowSize';
import type { RouteParams } from '@/routing/routeParams';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { LoginStatus } from '@/store/authentication/AuthenticationSlice';
import { selectIsSignedIn } from '@/store/authentication/loginStatus';
import {
  cleanProductsWithColors,
  fetchProduct,
  isProductLoaded,
  pageOf,
  popProductFromPocket,
  type ProductPageState,
} from '@/store/PDP';
import { STATUS } from '@/store/status';
import { addWishlistItem, removeWishlistItem } from '@/store/upcoming/wishlist';
import { isHeartBusy, isHeartFilled, setItemToAddWhenLoggedIn } from '@/store/wishlist';

import { ColorSelectorPDP } from './ColorSelectorPDP';
import { DrawerHeader } from './DrawerHeader';
import { PDPSectionLoader } from './PDPSectionLoader';
import { ProductPageContext } from './productPageState';
import { useProductViews } from './useProductViews';
import { useRecommendations } from './useRecommendations';

type ProductPageProps = StackScreenProps<RouteParams, 'ProductPage'>;
type Navigation = ProductPageProps['navigation'];

/**
 * The state of this page. Several product pages can be visible during a transition, so each keeps its
 * own state, even after the page has been removed from the stack.
 */
function useOwnState(navigation: Navigation, productId: string): ProductPageState {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const [page, setPage] = useState(() => store.getState().PDP.page);
  const current = useAppSelector(({ PDP }) => pageOf(PDP, page));
  const [shown, setShown] = useState<ProductPageState>(() => current ?? store.getState().PDP);
  if (current && current !== shown) setShown(current);

  // Also covers the browser's and the system's back navigation.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (store.getState().PDP.page === page) dispatch(popProductFromPocket());
      }),
    [dispatch, navigation, page, store],
  );

  // Reload when the home screen has reset the stack, or when loading failed while another page was on top.
  useFocusEffect(
    useCallback(() => {
      const { PDP } = store.getState();
      const own = pageOf(PDP, page);
      const isWaiting = own?.call && own.status !== STATUS.ERROR;
      if (own?.product || isWaiting) return;
      setPage(PDP.page);
      void dispatch(fetchProduct({ productId }));
    }, [dispatch, page, productId, store]),
  );

  // Prices, badges and hearts differ for members.
  const isSignedIn = useAppSelector(selectIsSignedIn);
  const wasSignedIn = useRef(isSignedIn);
  useEffect(() => {
    const hasChanged = wasSignedIn.current !== isSignedIn;
    wasSignedIn.current = isSignedIn;
    const { PDP } = store.getState();
    if (!hasChanged || PDP.page !== page || !PDP.product) return;
    dispatch(cleanProductsWithColors());
    void dispatch(fetchProduct({ productId: PDP.product.id }));
  }, [dispatch, isSignedIn, page, store]);

  return shown;
}

/** The tile's picture, already cached: shown until the large one has loaded. */
function useTilePicture(productId: string): string | undefined {
  const picture = useAppSelector(({ PLP }) => PLP.productList.find((item) => item.productId === productId)?.image);
  return picture && pictureAddress(picture, DEVICE_WIDTH / 2, windowSize.pixelRatio);
}

/** One product: its first picture, and on a sheet over it what there is to know and to choose. */
export function ProductPage({ navigation, route }: ProductPageProps) {
  const { params } = route;
  const dispatch = useAppDispatch();
  const { top, bottom } = useSafeAreaInsets();
  const state = useOwnState(navigation, params.id);
  const { product } = state;
  const pictureInList = useTilePicture(params.id);
  const preview = params.tilePicture ?? pictureInList;
  const [isColorChanging, setColorChanging] = useState(false);
  const sheetIndex = useSharedValue(0);

  const categories = useAppSelector(({ subCategories }) => subCategories);
  useScreenViewAnalyticsPDP(
    SCREEN_NAME.PRODUCT,
    getAnalyticsScreenPath(navigation.getState().routes, categories, params.productName),
  );
  useProductViews(product, params);
  useRecommendations(product?.id);

  const isMember = useAppSelector(({ auth }) => auth.loginStatus === LoginStatus.LOGGED);
  const isHeartOn = useAppSelector((all) => !!product && isHeartFilled(all, product.id));
  const isChangingHeart = useAppSelector((all) => !!product && isHeartBusy(all, product.id));

  const selectColor = async (productId: string) => {
    setColorChanging(true);
    await dispatch(fetchProduct({ productId }));
    setColorChanging(false);
  };

  const toggleWishlist = () => {
    if (!product || (isMember && isChangingHeart)) return;
    const id = state.selectedSkuId ?? product.id;
    if (!isMember) {
      dispatch(setItemToAddWhenLoggedIn({ item: product, id, addFrom: 'PDP' }));
      navigation.navigate(STACKS.LOGIN_STACK, { screen: KEYS.AUTH, params: { addingToWishlist: true } });
    } else if (isHeartOn) {
      void dispatch(removeWishlistItem({ product, id: product.id }));
    } else {
      void dispatch(addWishlistItem({ item: product, id, addFrom: 'PDP', productId: product.id }));
    }
  };

  // The promotion from the tile only applies to the colour that was tapped.
  const promotion = (product?.id === params.id && params.promotion) || product?.promotionText;
  const hasFailed = !product && state.status === STATUS.ERROR;
  return (
    <ProductPageContext value={state}>
      <View style={styles.page}>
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
            <View style={styles.gallery}>
              {product || preview ? (
                <AppImage
                  source={product ? product.images?.[0] : preview}
                  priority="high"
                  accessibilityLabel={product?.name ?? params.productName}
                  style={styles.picture}
                />
              ) : (
                <PDPSectionLoader sectionName="ProductCarousel" />
              )}
            </View>
            <View style={[styles.sheet, { paddingBottom: Math.max(bottom, 12) }]}>
              {product ? (
                <View style={styles.details}>
                  <DrawerHeader
                    isPDP
                    isLoaded={isProductLoaded(state)}
                    name={product.name}
                    product={product}
                    badges={product.badges}
                    finalSale={product.finalSale}
                    promotion={promotion}
                    overallReview={state.overallReview}
                    selectedSize={state.selectedSize}
                    bottomSheetIndex={sheetIndex}
                    scrollTo={nothing}
                    selectSizePressed={nothing}
                    addToWishlist={toggleWishlist}
                  />
                  <ColorSelectorPDP
                    colorCode={product.colorCode}
                    onSelectColor={selectColor}
                    disabled={isColorChanging}
                    isLoaded={isProductLoaded(state)}
                    promotion={params.promotion}
                    containerStyle={isAndroid() && styles.colors}
                  />
                </View>
              ) : (
                <View style={[styles.details, styles.placeholder]}>
                  <PDPSectionLoader sectionName="BottomSheet" />
                </View>
              )}
            </View>
          </>
        )}
        <View style={[styles.bar, { top: Math.max(top, DEVICE_HEIGHT * 0.05) }]} pointerEvents="box-none">
          <BackButton navigation={navigation} />
          <CartButton navigation={navigation} route={route} testID={TEST_IDS.PDP_SCREEN.HEADER_BUTTON_BAG} />
        </View>
      </View>
    </ProductPageContext>
  );
}

/** The sheet can't be pulled up yet. */
const nothing = () => undefined;

const PLACEHOLDER_MARGIN = 12;
/** There are two lines of prices in the United States. */
const DETAILS_HEIGHT = isUSA() ? 148 : 140;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.WHITE },
  gallery: { flex: 1, overflow: 'hidden', backgroundColor: COLORS.GALLERY },
  picture: { flex: 1 },
  sheet: {
    marginTop: -18,
    paddingTop: 18,
    paddingHorizontal: 16,
    borderTopLeftRadius: 18,
    borderTopRightRadius: 18,
    backgroundColor: COLORS.WHITE,
  },
  // At least as high while loading, so that the sheet doesn't move.
  details: { minHeight: DETAILS_HEIGHT },
  placeholder: {
    height: DETAILS_HEIGHT + PLACEHOLDER_MARGIN,
    margin: -PLACEHOLDER_MARGIN,
    marginBottom: 0,
    overflow: 'hidden',
  },
  colors: { marginTop: 12 },
  failure: { marginBottom: 28 },
  bar: { position: 'absolute', left: 16, right: 16, flexDirection: 'row', justifyContent: 'space-between' },
});
