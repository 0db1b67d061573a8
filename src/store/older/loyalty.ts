import { createOlderReducer } from './reducer';

export const loyaltyReducer = createOlderReducer({}, {});
