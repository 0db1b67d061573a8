import { createOlderReducer } from './reducer';

export const locationPermissionReducer = createOlderReducer({}, {});
