import { getPlace, type PlaceFields, type PlaceSearch, type Prediction, searchPlaces } from '@/services/profile/places';

import type { AppThunk } from '..';
import { addToastI18n } from '../toasts';

const told =
  <Answer>(ask: () => Promise<Answer>, none: Answer): AppThunk<Promise<Answer>> =>
  async (dispatch) => {
    try {
      return await ask();
    } catch (error) {
      dispatch(addToastI18n('UserProfile', 'fetchAddressAutocompleteData', error));
      return none;
    }
  };

/** Addresses that begin with what is being typed; none after a failure. */
export const fetchAddressAutocompleteData = (search: PlaceSearch) => told<Prediction[]>(() => searchPlaces(search), []);

/** What a found address fills in; nothing after a failure. */
export const readPlace = (placeId: string, country: string, sessionToken: string) =>
  told<PlaceFields>(() => getPlace(placeId, country, sessionToken), {});
