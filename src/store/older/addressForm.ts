import { createOlderReducer } from './reducer';

export const addressFormReducer = createOlderReducer({}, {});
