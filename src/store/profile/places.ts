import { NavigationService } from '@/routing/NavigationService';
import { getPlace, type PlaceFields, type PlaceSearch, type Prediction, searchPlaces } from '@/services/profile/places';

import type { AppThunk } from '..';
import { orToast } from '../requests';

const ask =
  <Answer>(work: () => Promise<Answer>, none: Answer): AppThunk<Promise<Answer>> =>
  (dispatch) =>
    orToast(dispatch, 'UserProfile', 'fetchAddressAutocompleteData', work, NavigationService.sameScreen()).catch(
      () => none,
    );

/** Addresses that begin with what is being typed; none after a failure. */
export const fetchAddressAutocompleteData = (search: PlaceSearch) => ask<Prediction[]>(() => searchPlaces(search), []);

/** What a found address fills in; nothing after a failure. */
export const readPlace = (placeId: string, country: string, sessionToken: string) =>
  ask<PlaceFields>(() => getPlace(placeId, country, sessionToken), {});
