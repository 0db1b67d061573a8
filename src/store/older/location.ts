import { createOlderReducer } from './reducer';

export const locationReducer = createOlderReducer({}, {});
