import { createOlderReducer } from './reducer';

export const orderSummaryNewReducer = createOlderReducer({}, {});
