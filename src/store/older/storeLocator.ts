import { ACTIONS } from '@/constants/actions';
import type { LocatorStore, StoreCountry } from '@/domain/stores';
import type { MapRegion } from '@/platform/areaMapTypes';

import type { StoreLocatorState } from '../stores/storeLocator';
import { makeActionCreator } from './actionCreator';
import type { Cases } from './cases';

/** The older fields of the slice `storeLocator`. The slice also contains the data of the current store finder. */
export interface OlderStoreLocator {
  /**
   * Set by each request for stores, but reset only when the list of all stores is received. So this stays true after a
   * failure, and after a search for stores with a product.
   */
  isFetching: boolean;
  /** Time at which `stores` was received, in milliseconds. "" if the stores haven't been received yet. */
  receivedAt: number | '';
  selectedCity: string | null;
  markers: unknown[];
  storesOutsideCurrentRadius: LocatorStore[] | null;
  userChangedRegionByDragging: boolean | null;
}

export const olderStoreLocator: OlderStoreLocator = {
  isFetching: false,
  receivedAt: '',
  selectedCity: null,
  markers: [],
  storesOutsideCurrentRadius: null,
  userChangedRegionByDragging: null,
};

export const storeLocatorCases: Cases<StoreLocatorState> = {
  [ACTIONS.REQUEST_STORES]: (state) => ({ ...state, isFetching: true }),
  [ACTIONS.RECEIVE_STORE_LOCATOR_STORES]: (state, { stores, receivedAt }) => ({
    ...state,
    stores,
    receivedAt,
    isFetching: false,
  }),
  [ACTIONS.MANUAL_SEARCH_STORE_LOCATOR]: (state, { manualSearchStoreLocator }) => ({
    ...state,
    manualSearchStoreLocator,
  }),
  [ACTIONS.UPDATE_NEARBY_STORES]: (state, { nearbyStores }) => ({ ...state, nearbyStores: nearbyStores ?? [] }),
  [ACTIONS.UPDATE_MAP_REGION]: (state, { region }) => ({ ...state, region }),
  [ACTIONS.UPDATE_STORES_OUTSIDE_CURRENT_LOCATION]: (state, { storesOutsideCurrentRadius }) => ({
    ...state,
    storesOutsideCurrentRadius,
  }),
  [ACTIONS.USER_CHANGED_REGION]: (state, { userChangedRegionByDragging }) => ({
    ...state,
    userChangedRegionByDragging,
  }),
  [ACTIONS.UPDATE_ACTIVE_SCREEN]: (state, { storeLocatorScreen }) => ({ ...state, storeLocatorScreen }),
  [ACTIONS.SELECT_COUNTRY]: (state, { country }) => ({ ...state, selectedCountry: country }),
  [ACTIONS.SELECT_STATE]: (state, { state: selectedState }) => ({ ...state, selectedState }),
  [ACTIONS.SELECT_CITY]: (state, { city }) => ({ ...state, selectedCity: city }),
  [ACTIONS.CLEAR_SELECTED_COUNTRY]: (state) => ({ ...state, selectedCountry: null }),
  [ACTIONS.CLEAR_SELECTED_STATE]: (state) => ({ ...state, selectedState: null }),
  [ACTIONS.CLEAR_SELECTED_CITY]: (state) => ({ ...state, selectedCity: null }),
};

export const requestStores = makeActionCreator(ACTIONS.REQUEST_STORES);
export const receiveStores = makeActionCreator<[stores: StoreCountry[], receivedAt: number]>(
  ACTIONS.RECEIVE_STORE_LOCATOR_STORES,
  'stores',
  'receivedAt',
);
export const manualSearchStoreLocator = makeActionCreator<[isByHand: boolean]>(
  ACTIONS.MANUAL_SEARCH_STORE_LOCATOR,
  'manualSearchStoreLocator',
);
export const updateNearbyStores = makeActionCreator<[nearbyStores?: LocatorStore[]]>(
  ACTIONS.UPDATE_NEARBY_STORES,
  'nearbyStores',
);
export const updateMapRegion = makeActionCreator<[region: MapRegion]>(ACTIONS.UPDATE_MAP_REGION, 'region');
export const updateStoresOutsideCurrentRadius = makeActionCreator<[stores: LocatorStore[]]>(
  ACTIONS.UPDATE_STORES_OUTSIDE_CURRENT_LOCATION,
  'storesOutsideCurrentRadius',
);
export const userChangedRegion = makeActionCreator<[isByDragging: boolean]>(
  ACTIONS.USER_CHANGED_REGION,
  'userChangedRegionByDragging',
);
export const updateStoreLocatorScreen = makeActionCreator<[screen: StoreLocatorState['storeLocatorScreen']]>(
  ACTIONS.UPDATE_ACTIVE_SCREEN,
  'storeLocatorScreen',
);
export const selectCountry = makeActionCreator<[country: string]>(ACTIONS.SELECT_COUNTRY, 'country');
export const selectState = makeActionCreator<[state: string]>(ACTIONS.SELECT_STATE, 'state');
export const selectCity = makeActionCreator<[city: string]>(ACTIONS.SELECT_CITY, 'city');
export const clearSelectedCountry = makeActionCreator(ACTIONS.CLEAR_SELECTED_COUNTRY);
export const clearSelectedState = makeActionCreator(ACTIONS.CLEAR_SELECTED_STATE);
export const clearSelectedCity = makeActionCreator(ACTIONS.CLEAR_SELECTED_CITY);
