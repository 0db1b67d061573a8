import { ACTIONS } from '@/constants/actions';

import { makeActionCreator } from './actionCreator';

export const userSessionType = makeActionCreator<[userType: string]>(ACTIONS.USER_SESSION_TYPE, 'userType');
