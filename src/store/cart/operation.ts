import { createAsyncThunk } from '@reduxjs/toolkit';

import { mergedTranslator, type TextKey } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { ERROR_CODES, type ErrorCode } from '@/runtime/errorCodes';
import { LogService } from '@/runtime/LogService';
import { ErrorsHandler } from '@/utilities/ErrorsHandler';

import type { AppDispatch, RootState, ThunkTypes } from '..';
import { operationEnded, operationStarted } from './slice';

export interface StoreAccess {
  dispatch: AppDispatch;
  getState: () => RootState;
}

/** An error whose message can be shown to customers. The code selects the message. */
export class CustomerError extends Error {
  constructor(code: ErrorCode, cause: unknown) {
    super(ErrorsHandler.interpretErrorForUser(code), { cause });
  }
}

interface Wording {
  /** Text for the log. */
  failure: string;
  /** Error code for the customer's message. If the work throws a `CustomerError`, its message is shown instead. */
  code?: ErrorCode;
  success?: TextKey;
  /** Whether the operation only loads the bag. Customers who have left the screen then need no message. */
  isReading?: boolean;
}

/** Creates a thunk for a customer's action in the bag. On failure, stores the message and rejects with it. */
export const createOperation = <Result, Argument = void>(
  name: string,
  { failure, code = ERROR_CODES.FATAL_ERROR, success, isReading }: Wording,
  work: (argument: Argument, store: StoreAccess) => Promise<Result>,
) =>
  createAsyncThunk<Result, Argument, ThunkTypes & { rejectValue: string }>(
    `cart/${name}`,
    async (argument, { dispatch, getState, requestId, rejectWithValue }) => {
      dispatch(operationStarted(requestId));
      const isHere = NavigationService.sameScreen();
      try {
        const result = await work(argument, { dispatch, getState });
        dispatch(operationEnded({ id: requestId, successMessage: success && mergedTranslator.t(success) }));
        return result;
      } catch (thrown) {
        const told = thrown instanceof CustomerError ? thrown : new CustomerError(code, thrown);
        LogService.error('CartSlice', failure, told.cause);
        dispatch(operationEnded({ id: requestId, error: isReading && !isHere() ? undefined : told.message }));
        return rejectWithValue(told.message);
      }
    },
  );
