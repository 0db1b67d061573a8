import { NavigationService } from '@/routing/NavigationService';
import { getPlace, type PlaceFields, type PlaceSearch, type Prediction, searchPlaces } from '@/services/profile/places';

import type { AppThunk } from '..';
import { withErrorToast } from '../requests';

const ask =
  <Answer>(work: () => Promise<Answer>, none: Answer): AppThunk<Promise<Answer>> =>
  (dispatch) =>
    withErrorToast(dispatch, 'UserProfile', 'fetchAddressAutocompleteData', work, NavigationService.sameScreen()).catch(
      () => none,
    );

/** Suggests addresses for the typed text. Resolves with an empty list on failure. */
export const fetchAddressAutocompleteData = (search: PlaceSearch) => ask<Prediction[]>(() => searchPlaces(search), []);

/** Loads the fields of a suggested address. Resolves with an empty object on failure. */
export const readPlace = (place: Prediction, country: string, sessionToken: string) =>
  ask<PlaceFields>(() => getPlace(place, country, sessionToken), {});
