import { KEYS, MODALS } from '@/constants/navigation';
import { SyteTags } from '@/domain/visualSearch';
import { openAppSettings } from '@/platform/links';
import { pickPhoto, takePhoto as openCamera } from '@/platform/photos';
import { NavigationService } from '@/routing/NavigationService';
import { underActivityIndicator } from '@/services/http/activityIndicator';

import type { AppThunk } from '..';
import { STATUS } from '../status';
import { addToastI18n } from '../toasts';
import {
  cleanShopSimilar,
  fetchBoundsByBinary,
  fetchBoundsByURL,
  fetchProductOffers,
  openSyte,
  resultsLeft,
  searchRestored,
  selectProduct,
  selectSimilarImage,
  type ShopSimilarState,
  uploadedImageUrl,
} from './slice';

/** Opens the gallery where customers start a visual search. */
export const navigateToSyteGallery =
  (placement = ''): AppThunk =>
  (dispatch) => {
    dispatch(openSyte({ tag: SyteTags.CAMERA, placement }));
    NavigationService.navigate(MODALS.SYTE_GALLERY_MODAL);
  };

/** Searches for products similar to a picture of the gallery. */
export const toResultsScreen =
  (imageUrl: string): AppThunk =>
  (dispatch) => {
    dispatch(selectSimilarImage(imageUrl));
    void dispatch(fetchBoundsByURL(imageUrl));
    NavigationService.navigate(KEYS.SYTE_RESULTS_SCREEN);
  };

/** Keys of the messages shown when no photo is available, by reason. */
interface PhotoNotices {
  refused: PhotoNotice;
  failed: PhotoNotice;
}
type PhotoNotice = 'selectFile' | 'permissionDenied';

/** Starts a search with a photo, given as a data URL. */
type PhotoSearch = (image: string) => AppThunk;

const searchPhoto: PhotoSearch = (image) => (dispatch) => {
  dispatch(uploadedImageUrl(image));
  void dispatch(fetchBoundsByBinary(image));
};

/** Gets a photo and searches with it. If this starts on the app's gallery screen, also opens the results screen. */
const getAndSearch =
  (getPhoto: typeof pickPhoto, notices: PhotoNotices, search: PhotoSearch): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const answer = await getPhoto({ base64: true, showProgress: underActivityIndicator });
    if (answer.outcome === 'cancelled') return;
    if (answer.outcome === 'refused') {
      dispatch(addToastI18n('SyteActions', notices.refused, 'Permission Denied'));
      await openAppSettings().catch(() => undefined);
      return;
    }
    if (answer.outcome === 'failed') {
      dispatch(addToastI18n('SyteActions', notices.failed, answer.reason));
      return;
    }
    if (answer.outcome === 'unreadable') {
      dispatch(addToastI18n('SyteActions', 'selectFile', answer.reason));
      return;
    }
    if (!answer.photo.base64) {
      dispatch(addToastI18n('SyteActions', 'selectFile', 'The photo is empty'));
      return;
    }
    // The service expects the type PNG for every image format.
    dispatch(search(`data:image/png;base64,${answer.photo.base64}`));
    if (NavigationService.getCurrentRoute()?.name === MODALS.SYTE_GALLERY_MODAL) {
      NavigationService.navigate(KEYS.SYTE_RESULTS_SCREEN);
    }
  };

/** Searches with a photo from the camera. */
export const takePhoto = (search = searchPhoto) =>
  getAndSearch(openCamera, { refused: 'selectFile', failed: 'permissionDenied' }, search);

/** Searches with a photo from the device's library. */
export const uploadPhoto = (search = searchPhoto) =>
  getAndSearch(pickPhoto, { refused: 'permissionDenied', failed: 'selectFile' }, search);

/** The search of a results page, saved when the customer leaves the page. */
export interface SavedSearch {
  search: ShopSimilarState;
  customer: string | undefined;
}

/** `page` is a unique id of the results page. */
export const saveSearch =
  (page: string): AppThunk<SavedSearch> =>
  (dispatch, getState) => {
    dispatch(resultsLeft(page));
    const { ShopSimilar: search, userProfile } = getState();
    return { search, customer: userProfile.UID };
  };

/** Searches again for the selected item, or for items in the picture if none has been found yet. */
const repeatSearch =
  ({ imageUrl, uploadedImageUrl, selectedProduct }: ShopSimilarState): AppThunk =>
  (dispatch) => {
    if (selectedProduct) {
      const product = { ...selectedProduct };
      // Selecting a copy ends the cropping, since the request doesn't contain the cropped part.
      dispatch(selectProduct(product));
      void dispatch(fetchProductOffers({ product }));
    } else if (imageUrl) void dispatch(fetchBoundsByURL(imageUrl));
    else if (uploadedImageUrl) void dispatch(fetchBoundsByBinary(uploadedImageUrl));
  };

/**
 * Call this when the connection or the customer returns. Repeats a search that found nothing, since its requests may have
 * failed.
 */
export const searchAgainIfEmpty = (): AppThunk => (dispatch, getState) => {
  const { ShopSimilar: search } = getState();
  if (search.status === STATUS.SUCCESS && !search.searchResults.length) dispatch(repeatSearch(search));
};

/** Restores the search of a results page when the customer returns. Another results page may have replaced the search. */
export const restoreSearch =
  ({ search, customer }: SavedSearch): AppThunk =>
  (dispatch, getState) => {
    const { ShopSimilar: now, userProfile } = getState();
    // The customer has chosen another picture, for example in the gallery, and now returns to see its results.
    const isNew = !now.lastPage && (now.imageUrl || now.uploadedImageUrl);
    if (isNew || now.lastPage === search.lastPage) return;
    // Don't show a member's photo to the next customer. A guest's search continues after the sign-in.
    if (customer && userProfile.UID !== customer) {
      dispatch(cleanShopSimilar());
      return;
    }
    dispatch(searchRestored(search));
    if (search.status === STATUS.FETCHING) dispatch(repeatSearch(search));
  };
