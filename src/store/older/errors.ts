import { ACTIONS } from '@/constants/actions';

import type { AppThunk } from '..';
import { makeActionCreator } from './actionCreator';
import { createOlderReducer } from './cases';

interface ErrorState {
  errorState: boolean;
  errorCode: string;
  errorMessage: string;
}

const noError: ErrorState = { errorState: false, errorCode: '', errorMessage: '' };

export const errorReducer = createOlderReducer(noError, {
  [ACTIONS.CLEAR_ERROR]: () => noError,
  [ACTIONS.SET_ERROR]: (_, { errorCode, errorMessage }) => ({ errorState: true, errorCode, errorMessage }),
});

export const setErrorEvent = makeActionCreator<[errorCode: string, errorMessage: string]>(
  ACTIONS.SET_ERROR,
  'errorCode',
  'errorMessage',
);
export const clearErrorEvent = makeActionCreator(ACTIONS.CLEAR_ERROR);

export const setError =
  (errorCode: string, errorMessage: string, callback?: () => void): AppThunk =>
  (dispatch) => {
    dispatch(setErrorEvent(errorCode, errorMessage));
    callback?.();
  };

export const clearError =
  (callback?: () => void): AppThunk =>
  (dispatch) => {
    dispatch(clearErrorEvent());
    callback?.();
  };
