import type { ActionReducerMapBuilder, AsyncThunk, Draft } from '@reduxjs/toolkit';

import { STATUS, type Status } from './status';

/** State of a slot that loads data: the id of the newest request of each kind. */
export interface WithRequests {
  requests: Record<string, string>;
}

type Names<State, Value> = { [Name in keyof State]: State[Name] extends Value ? Name : never }[keyof State];

/* eslint-disable @typescript-eslint/no-explicit-any -- the toolkit's own bounds of a thunk's types */
type AnyThunk = AsyncThunk<any, any, any>;
/* eslint-enable @typescript-eslint/no-explicit-any */

interface Answers<State, Thunk extends AnyThunk> {
  /** A newer request of the same kind makes older ones stale. By default each thunk is its own kind. */
  kind?: string | ((argument: Parameters<Thunk>[0]) => string);
  /** Name of the slot's status field, if it has one. */
  status?: Names<State, Status>;
  started?: (state: Draft<State>, action: ReturnType<Thunk['pending']>) => void;
  answered?: (state: Draft<State>, action: ReturnType<Thunk['fulfilled']>) => void;
  failed?: (state: Draft<State>, action: ReturnType<Thunk['rejected']>) => void;
}

/**
 * Adds the pending, fulfilled and rejected cases of a thunk to a slot and ignores stale responses: only
 * the newest request of a kind counts, and resetting the slot drops all pending requests, since their
 * ids are part of its state.
 */
export function takeAnswers<State extends WithRequests, Thunk extends AnyThunk>(
  builder: ActionReducerMapBuilder<State>,
  operation: Thunk,
  { kind = operation.typePrefix, status, started, answered, failed }: Answers<State, Thunk>,
): void {
  const kindOf = (argument: Parameters<Thunk>[0]) => (typeof kind === 'string' ? kind : kind(argument));
  const setStatus = (state: Draft<State>, value: Status) => {
    if (status) Object.assign(state, { [status]: value });
  };
  const isWanted = (state: Draft<State>, { arg, requestId }: { arg: Parameters<Thunk>[0]; requestId: string }) =>
    state.requests[kindOf(arg)] === requestId;

  builder
    .addCase(operation.pending, (state, action) => {
      state.requests[kindOf(action.meta.arg)] = action.meta.requestId;
      setStatus(state, STATUS.FETCHING);
      started?.(state, action as ReturnType<Thunk['pending']>);
    })
    .addCase(operation.fulfilled, (state, action) => {
      if (!isWanted(state, action.meta)) return;
      setStatus(state, STATUS.SUCCESS);
      answered?.(state, action as ReturnType<Thunk['fulfilled']>);
    })
    .addCase(operation.rejected, (state, action) => {
      if (!isWanted(state, action.meta)) return;
      setStatus(state, STATUS.ERROR);
      failed?.(state, action as ReturnType<Thunk['rejected']>);
    });
}

/** For thunks with side effects after the response (navigation, toast): false when the response is stale. */
export const isNewestRequest = ({ requests }: WithRequests, requestId: string): boolean =>
  Object.values(requests).includes(requestId);
