import { ACTIONS } from '@/constants/actions';

import { createOlderReducer } from './cases';

/** A place in degrees. Nothing in the app tells one here; the device's position stands in `profile`. */
const nowhere = { longitude: '', latitude: '', locationSet: false };

export const locationReducer = createOlderReducer(nowhere, {
  [ACTIONS.REQUEST_LOCATION]: (_, { longitude, latitude }) => ({ longitude, latitude, locationSet: true }),
});
