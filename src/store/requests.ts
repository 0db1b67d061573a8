import type { ActionReducerMapBuilder, Draft } from '@reduxjs/toolkit';

import type { AppDispatch, AppThunk } from '.';
import { STATUS, type Status } from './status';
import { addToastI18n, type ToastRecord, ToastRemove } from './toasts';

/** Base type of slices that load data. Holds the id of the newest pending request of each kind. */
export interface WithRequests {
  requests: Record<string, string>;
}

type Names<State, Value> = { [Name in keyof State]: State[Name] extends Value ? Name : never }[keyof State];

/* eslint-disable @typescript-eslint/no-explicit-any -- matches thunks with any argument, result and error type */
interface StepCreator {
  (...parameters: any[]): { type: string; meta: { arg: any; requestId: string } };
  type: string;
}
/* eslint-enable @typescript-eslint/no-explicit-any */

type Operation = Record<'pending' | 'fulfilled' | 'rejected', StepCreator> & { typePrefix: string };
type Argument<Thunk extends Operation> = ReturnType<Thunk['pending']>['meta']['arg'];

interface ResponseCases<State, Thunk extends Operation> {
  /** A newer request replaces a pending one of the same kind. By default, each thunk has its own kind. */
  kind?: string | ((argument: Argument<Thunk>) => string);
  /** Name of the slice's status field, if it has one. */
  status?: Names<State, Status>;
  /**
   * Whether a response is newer than the stored data. Default, and if it returns undefined: the order of the requests
   * decides.
   */
  isNewer?: (state: Draft<State>, action: ReturnType<Thunk['fulfilled']>) => boolean | undefined;
  started?: (state: Draft<State>, action: ReturnType<Thunk['pending']>) => void;
  answered?: (state: Draft<State>, action: ReturnType<Thunk['fulfilled']>) => void;
  failed?: (state: Draft<State>, action: ReturnType<Thunk['rejected']>) => void;
}

/**
 * Adds the pending, fulfilled and rejected cases of a thunk to a slice. Of several requests of the same kind, only the
 * newest counts: older responses are ignored. After a reset of the slice, the responses of all pending requests are
 * ignored, since the reset removes the requests' ids.
 */
export function handleResponses<State extends WithRequests, Thunk extends Operation>(
  builder: ActionReducerMapBuilder<State>,
  operation: Thunk,
  { kind = operation.typePrefix, status, isNewer, started, answered, failed }: ResponseCases<State, Thunk>,
): void {
  const kindOf = (argument: Argument<Thunk>) => (typeof kind === 'string' ? kind : kind(argument));
  const setStatus = (state: Draft<State>, value: Status) => {
    if (status) Object.assign(state, { [status]: value });
  };
  /** Ends a request. Returns false if its response is outdated. */
  const settle = (state: Draft<State>, { arg, requestId }: { arg: Argument<Thunk>; requestId: string }) => {
    const wanted = kindOf(arg);
    if (state.requests[wanted] !== requestId) return false;
    delete state.requests[wanted];
    return true;
  };

  builder
    .addCase(operation.pending, (state, action) => {
      state.requests[kindOf(action.meta.arg)] = action.meta.requestId;
      setStatus(state, STATUS.FETCHING);
      started?.(state, action as ReturnType<Thunk['pending']>);
    })
    .addCase(operation.fulfilled, (state, action) => {
      const isNewest = settle(state, action.meta);
      if (!(isNewer?.(state, action as ReturnType<Thunk['fulfilled']>) ?? isNewest)) return;
      setStatus(state, STATUS.SUCCESS);
      answered?.(state, action as ReturnType<Thunk['fulfilled']>);
    })
    .addCase(operation.rejected, (state, action) => {
      if (!settle(state, action.meta)) return;
      setStatus(state, STATUS.ERROR);
      failed?.(state, action as ReturnType<Thunk['rejected']>);
    });
}

const toastsOf =
  (failure: string): AppThunk<ToastRecord[]> =>
  (_dispatch, getState) =>
    getState().app.toasts.filter(({ scope }) => scope === failure);

/**
 * Runs a request. On failure, shows and logs the toast of this scope and key, and rethrows the error. Shows nothing if
 * `isWanted` returns false, for example because the customer has signed out. On success, removes the toasts of
 * earlier failures. Toasts that have appeared during the request stay, because they belong to other requests.
 */
export async function withErrorToast<Result>(
  dispatch: AppDispatch,
  scope: string,
  key: string,
  work: () => Promise<Result>,
  isWanted = () => true,
): Promise<Result> {
  const earlier = dispatch(toastsOf(`${scope}.${key}`));
  try {
    const result = await work();
    for (const { id } of earlier) dispatch(ToastRemove(id));
    return result;
  } catch (error) {
    if (isWanted()) dispatch(addToastI18n(scope, key, error));
    throw error;
  }
}

/** True while the request is pending and no newer request of the same kind has replaced it. */
export const isNewestRequest = ({ requests }: WithRequests, requestId: string): boolean =>
  Object.values(requests).includes(requestId);

/** Whether a request of this kind is pending. */
export const hasPendingRequest = ({ requests }: WithRequests, kind: string): boolean => Object.hasOwn(requests, kind);
