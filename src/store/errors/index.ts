import { ACTIONS, makeActionCreator } from '@/constants/actions';

import type { AppThunk } from '..';

interface ErrorState {
  errorState: boolean;
  errorCode: string;
  errorMessage: string;
}

const initialState: ErrorState = { errorState: false, errorCode: '', errorMessage: '' };

export const setErrorEvent = makeActionCreator(ACTIONS.SET_ERROR, 'errorCode', 'errorMessage');
export const clearErrorEvent = makeActionCreator(ACTIONS.CLEAR_ERROR);

type ErrorAction =
  | { type: typeof ACTIONS.SET_ERROR; errorCode: string; errorMessage: string }
  | { type: typeof ACTIONS.CLEAR_ERROR }
  | { type: '' };

export function errorReducer(state: ErrorState = initialState, action: ErrorAction): ErrorState {
  switch (action.type) {
    case ACTIONS.CLEAR_ERROR:
      return initialState;
    case ACTIONS.SET_ERROR:
      return { errorState: true, errorCode: action.errorCode, errorMessage: action.errorMessage };
    default:
      return state;
  }
}

export function setError(errorCode: string, errorMessage: string, callback?: () => void): AppThunk {
  return (dispatch) => {
    dispatch(setErrorEvent(errorCode, errorMessage));
    callback?.();
  };
}

export function clearError(callback?: () => void): AppThunk {
  return (dispatch) => {
    dispatch(clearErrorEvent());
    callback?.();
  };
}
