import { ACTIONS } from '@/constants/actions';

import { createOlderReducer } from './cases';

/** A position in degrees. No code sets it any more. The device's position is in the slice `storeLocator`. */
const nowhere = { longitude: '', latitude: '', locationSet: false };

export const locationReducer = createOlderReducer(nowhere, {
  [ACTIONS.REQUEST_LOCATION]: (_, { longitude, latitude }) => ({ longitude, latitude, locationSet: true }),
});
