import { createAction } from '@reduxjs/toolkit';

import { ACTIONS } from '@/constants/actions';
import type { NAVIGATION_BAR } from '@/constants/navigation';

import { createOlderReducer } from './cases';

/**
 * Whether the device's position was available at the last check. `enabledBy` is the screen that made the check
 * (`APP_STATE` means the product page), or null if the position wasn't available.
 */
export interface LocationPermission {
  enabled: boolean;
  enabledBy: typeof NAVIGATION_BAR.STORE_FINDER | typeof NAVIGATION_BAR.APP_STATE | null;
}

interface LocationPermissionState {
  isFetchingStores: boolean;
  appStateChangedLocationPermission: LocationPermission | null;
  locationAccess: unknown;
}

const notKnown: LocationPermissionState = {
  isFetchingStores: false,
  appStateChangedLocationPermission: null,
  locationAccess: null,
};

export const updateLocationPermission = createAction<LocationPermission>(ACTIONS.LOCATION_PERMISSION_UPDATED);
export const updateLocationAccess = createAction<unknown>(ACTIONS.UPDATE_LOCATION_ACCESS);

export const locationPermissionReducer = createOlderReducer(notKnown, {
  [ACTIONS.LOCATION_PERMISSION_UPDATED]: (state, { payload: { enabled, enabledBy } }) => ({
    ...state,
    appStateChangedLocationPermission: { enabled, enabledBy },
  }),
  [ACTIONS.UPDATE_LOCATION_ACCESS]: (state, { payload }) => ({ ...state, locationAccess: payload }),
});
