import { createOlderReducer } from './reducer';

export const userSessionReducer = createOlderReducer({}, {});
