import { KEYS, MODALS } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';

import type { AppThunk } from '..';
import { fetchBoundsByURL, openSyte, selectSimilarImage } from './slice';

/** Opens the gallery, where the customer gives a picture to search with. */
export const navigateToSyteGallery =
  (placement = ''): AppThunk =>
  (dispatch) => {
    dispatch(openSyte({ tag: 'camera', placement }));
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

/** Searches a new photo. From the gallery it leads to the results, otherwise it replaces the searched picture. */
export const takePhoto = (): AppThunk<Promise<void>> => async () => {};

/** The same with a photo of the device's library. */
export const uploadPhoto = (): AppThunk<Promise<void>> => async () => {};
