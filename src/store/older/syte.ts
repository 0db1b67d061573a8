import { createOlderReducer } from './reducer';

export const syteReducer = createOlderReducer({}, {});
