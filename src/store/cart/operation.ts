import { createAsyncThunk } from '@reduxjs/toolkit';

import { mergedTranslator, type TextKey } from '@/localisation';
import { LogService } from '@/runtime/LogService';

import type { AppDispatch, RootState } from '..';
import { operationEnded, operationStarted } from './slice';

export interface StoreAccess {
  dispatch: AppDispatch;
  getState: () => RootState;
}

/** A failure that has its own words for the customer. */
export class ToldFailure extends Error {
  constructor(text: TextKey, cause: unknown) {
    super(mergedTranslator.t(text), { cause });
  }
}

interface Wording {
  /** For the log. */
  failure: string;
  /** For the customer. */
  text: TextKey;
  success?: TextKey;
}

/** Something that a customer does with the bag. It rejects with the text that the slot shows. */
export const createOperation = <Result, Argument = void>(
  name: string,
  { failure, text, success }: Wording,
  work: (argument: Argument, store: StoreAccess) => Promise<Result>,
) =>
  createAsyncThunk<Result, Argument, { state: RootState; dispatch: AppDispatch; rejectValue: string }>(
    `cart/${name}`,
    async (argument, { dispatch, getState, requestId, rejectWithValue }) => {
      dispatch(operationStarted(requestId));
      try {
        const result = await work(argument, { dispatch, getState });
        dispatch(operationEnded({ id: requestId, successMessage: success && mergedTranslator.t(success) }));
        return result;
      } catch (thrown) {
        const told = thrown instanceof ToldFailure ? thrown : new ToldFailure(text, thrown);
        LogService.error('CartSlice', failure, told.cause);
        dispatch(operationEnded({ id: requestId, error: told.message }));
        return rejectWithValue(told.message);
      }
    },
  );
