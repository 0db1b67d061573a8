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
  fetchBoundsByBinary,
  fetchBoundsByURL,
  openSyte,
  searchRestored,
  selectSimilarImage,
  type ShopSimilarState,
  uploadedImageUrl,
} from './slice';

/** Opens the gallery, with which a search can begin. */
export const navigateToSyteGallery =
  (placement = ''): AppThunk =>
  (dispatch) => {
    dispatch(openSyte({ tag: SyteTags.CAMERA, placement }));
    NavigationService.navigate(MODALS.SYTE_GALLERY_MODAL);
  };

/** Searches a picture of the gallery and shows the results. */
export const toResultsScreen =
  (imageUrl: string): AppThunk =>
  (dispatch) => {
    dispatch(selectSimilarImage(imageUrl));
    void dispatch(fetchBoundsByURL(imageUrl));
    NavigationService.navigate(KEYS.SYTE_RESULTS_SCREEN);
  };

/** What the customer is told when a photo can't be had, by what went wrong. */
interface PhotoNotices {
  refused: PhotoNotice;
  failed: PhotoNotice;
}
type PhotoNotice = 'selectFile' | 'permissionDenied';

/** What happens with a photo, which comes as a data address. */
type PhotoSearch = (image: string) => AppThunk;

const searchPhoto: PhotoSearch = (image) => (dispatch) => {
  dispatch(uploadedImageUrl(image));
  void dispatch(fetchBoundsByBinary(image));
};

/** The service wants this type for every kind of picture. */
const imageOf = (base64: string) => `data:image/png;base64,${base64}`;

/** From the gallery a photo leads to the results, elsewhere it replaces the searched picture. */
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
    if (!answer.photo.base64) {
      dispatch(addToastI18n('SyteActions', 'selectFile', 'The photo is empty'));
      return;
    }
    dispatch(search(imageOf(answer.photo.base64)));
    if (NavigationService.getCurrentRoute()?.name === MODALS.SYTE_GALLERY_MODAL) {
      NavigationService.navigate(KEYS.SYTE_RESULTS_SCREEN);
    }
  };

/** Searches a photo that the customer takes now. */
export const takePhoto = (search = searchPhoto) =>
  getAndSearch(openCamera, { refused: 'selectFile', failed: 'permissionDenied' }, search);

/** Searches a photo of the device's library. */
export const uploadPhoto = (search = searchPhoto) =>
  getAndSearch(pickPhoto, { refused: 'permissionDenied', failed: 'selectFile' }, search);

/** Goes on with a photo that an earlier run of the app has asked for. */
export const resumePhotoSearch =
  (base64: string): AppThunk =>
  (dispatch) => {
    dispatch(searchPhoto(imageOf(base64)));
    NavigationService.navigate(KEYS.SYTE_RESULTS_SCREEN);
  };

/** What a page with results showed when another page opened over it. */
export interface LeftSearch {
  search: ShopSimilarState;
  customer: string | undefined;
}

export const leaveSearch = (): AppThunk<LeftSearch> => (_, getState) => {
  const { ShopSimilar: search, userProfile } = getState();
  return { search, customer: userProfile.UID };
};

const searchPicture =
  ({ imageUrl, uploadedImageUrl }: ShopSimilarState): AppThunk =>
  (dispatch) => {
    if (imageUrl) void dispatch(fetchBoundsByURL(imageUrl));
    if (uploadedImageUrl) void dispatch(fetchBoundsByBinary(uploadedImageUrl));
  };

/** A search that failed looks like one that has found nothing: either is worth another try with a new connection. */
export const searchAgainIfEmpty = (): AppThunk => (dispatch, getState) => {
  const { ShopSimilar: search } = getState();
  if (search.status === STATUS.SUCCESS && !search.searchResults.length) dispatch(searchPicture(search));
};

/** Back from a product page, which may have searched for something else: shows the former results again. */
export const returnToSearch =
  ({ search, customer }: LeftSearch): AppThunk =>
  (dispatch, getState) => {
    const { ShopSimilar: now, userProfile } = getState();
    // A picture in the store means that the former search is still there, or that a new one has led here.
    const isGone = !now.imageUrl && !now.uploadedImageUrl;
    if (!isGone || userProfile.UID !== customer) return;
    dispatch(searchRestored(search));
    if (search.status === STATUS.FETCHING) dispatch(searchPicture(search));
  };
