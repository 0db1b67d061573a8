import { createOlderReducer } from './reducer';

export const profileReducer = createOlderReducer({}, {});
