import { format } from 'date-fns/format';

import { isFeatureActive, SytePopupFeatureFlag } from '@/config/featureFlags';
import { StorageKeys } from '@/config/storageKeys';
import { KEYS, MODALS, STACKS } from '@/constants/navigation';
import { SortOption, type SyteBound, type SyteCrop, SyteTags } from '@/domain/visualSearch';
import { getItem, setItem } from '@/platform/keyValueStore';
import { NavigationService } from '@/routing/NavigationService';
import { logged, succeeds } from '@/services/logged';
import { getFiltersFromResults } from '@/services/visualSearch/filters';
import { SyteService } from '@/services/visualSearch/SyteService';

import type { AppThunk } from '..';
import { fetchSyteContent } from '../home/olderPages';
import { sameCustomer } from '../profile/currentCustomer';
import * as today from '../visualSearch/entries';
import * as slice from '../visualSearch/slice';
import {
  applyFilters,
  clearAllFilters,
  initFilters,
  openPopupOnSearchScreen,
  openPopupOnShopScreen,
  openSyte,
  productsFound,
  receiveInpirationGallery,
  receiveOtherStyles,
  receiveSyteSavedSkus,
  requestInspirationGallery,
  searchProducts,
  selectProduct,
  selectSimilarImage,
  startLoading,
  stopLoading,
  updateSort,
  uploadedImageUrl,
} from './syte';

export * from './syte';

const currentPage = () => NavigationService.getCurrentRoute()?.key;

/**
 * A pending search, started by a current thunk. It writes its results to the slice `ShopSimilar`, which the screens
 * show.
 */
type Search = Promise<{ payload?: unknown }>;

/** Copies the results to the older slice. Resolves with false if another search has replaced this one. */
const copyResults =
  (search: Search): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    dispatch(startLoading());
    const { payload } = await search;
    const { productsFound: items, selectedProduct, searchResults } = getState().ShopSimilar;
    const isWanted = searchResults === payload;
    if (isWanted) {
      dispatch(productsFound(items));
      dispatch(selectProduct(selectedProduct));
      dispatch(searchProducts(searchResults));
      dispatch(clearAllFilters());
      dispatch(applyFilters());
      dispatch(updateSort(SortOption.MostSimilar));
      dispatch(initFilters(getFiltersFromResults(searchResults)));
    }
    dispatch(stopLoading());
    return isWanted;
  };

/**
 * Waits for a search. Opens a "not found" screen if no items were found in the picture or if the search has failed.
 * Doesn't open the screen if the customer has left the results.
 */
const lookForItems =
  (search: Search): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(productsFound([]));
    dispatch(selectProduct(null));
    const copying = dispatch(copyResults(search));
    // Read the page one microtask later: by then, the caller has opened the results screen.
    const page = await Promise.resolve().then(currentPage);
    const isWanted = await copying;
    if (!isWanted || currentPage() !== page || getState().syte.productsFound.length) return;
    NavigationService.navigate(STACKS.MODALS_STACK, { screen: MODALS.SYTE_NOT_FOUND });
  };

export const fetchBoundsByURL =
  (imageUrl: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(slice.selectSimilarImage(imageUrl));
    return dispatch(lookForItems(dispatch(slice.fetchBoundsByURL(imageUrl))));
  };

export const fetchBoundsByBinary =
  (image: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(slice.uploadedImageUrl(image));
    return dispatch(lookForItems(dispatch(slice.fetchBoundsByBinary(image))));
  };

export const fetchProductOffers =
  (product: SyteBound, crop?: SyteCrop | null): AppThunk<Promise<boolean>> =>
  (dispatch) =>
    dispatch(copyResults(dispatch(slice.fetchProductOffers({ product, crop }))));

export const fetchInpirationGallery = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(requestInspirationGallery());
  await succeeds(
    logged('SyteActions.fetchInpirationGallery', 'Could not log inspiration gallery', async () => {
      dispatch(receiveInpirationGallery((await fetchSyteContent()) ?? {}));
    }),
  );
};

/** Loads products in other styles that resemble the given product. */
export const fetchOtherStylesItems =
  (sku: string, imageUrl: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const products = await SyteService.getOtherStylesLikeThis(sku, imageUrl);
    if (isWanted()) dispatch(receiveOtherStyles(products));
  };

export const fetchSelectedItems =
  (openedSkus: readonly string[], userId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const products = await SyteService.getSelectedForYou(openedSkus, userId);
    if (isWanted()) dispatch(receiveSyteSavedSkus(products));
  };

export const toResultsScreen =
  (imageUrl: string): AppThunk =>
  (dispatch) => {
    dispatch(selectSimilarImage(imageUrl));
    void dispatch(fetchBoundsByURL(imageUrl));
    NavigationService.navigate(KEYS.SYTE_RESULTS_SCREEN);
  };

const searchPhoto =
  (image: string): AppThunk =>
  (dispatch) => {
    dispatch(uploadedImageUrl(image));
    void dispatch(fetchBoundsByBinary(image));
  };

export const takePhoto = () => today.takePhoto(searchPhoto);
export const uploadPhoto = () => today.uploadPhoto(searchPhoto);

/**
 * Opens the gallery if `opensGallery` is true. While the feature flag for invitations is on, the first call of a day
 * shows the invitation instead. So don't use this function for buttons that must always open the gallery.
 */
export const navigateToSyteGallery =
  (opensGallery: boolean, placement = ''): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const day = format(new Date(), 'yyyy-MM-dd');
    const isInviting = isFeatureActive(getState().featureFlags, SytePopupFeatureFlag);
    const route = NavigationService.getCurrentRoute();
    const { isComingFromSearchHeader = false } = (route?.params ?? {}) as { isComingFromSearchHeader?: boolean };

    const inviteOrOpen = async () => {
      const lastDay = await getItem(StorageKeys.DateSytePopupLastOpened);
      const isDisabled = JSON.parse((await getItem(StorageKeys.SytePopupDisabled)) ?? 'false') === true;
      if (isInviting && !isDisabled && (!lastDay || day > lastDay)) {
        void setItem(StorageKeys.DateSytePopupLastOpened, day);
        dispatch((route?.name as string) === KEYS.SHOP ? openPopupOnShopScreen() : openPopupOnSearchScreen());
        return;
      }
      if (!opensGallery) return;
      dispatch(openSyte({ tag: SyteTags.CAMERA, placement }));
      NavigationService.navigate(STACKS.MAIN_TAB_STACK, {
        screen: isComingFromSearchHeader ? STACKS.HOME_STACK : STACKS.SHOP_STACK,
        params: { screen: STACKS.SEARCH_STACK, params: { screen: MODALS.SYTE_GALLERY_MODAL }, initial: false },
      });
    };
    await succeeds(logged('SyteActions.navigateToSyteGallery', 'Could not open popup', inviteOrOpen));
  };
