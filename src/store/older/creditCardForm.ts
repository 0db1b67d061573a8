import { createOlderReducer } from './reducer';

export const SingleFieldCreditCardFormReducer = createOlderReducer({}, {});
