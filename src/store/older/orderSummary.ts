import { createOlderReducer } from './reducer';

export const orderSummaryReducer = createOlderReducer({}, {});
