import type { ActionReducerMapBuilder, AsyncThunk, Draft } from '@reduxjs/toolkit';

import { STATUS, type Status } from './status';

/** A slot that takes answers: the newest request of each kind, by its id. */
export interface WithRequests {
  requests: Record<string, string>;
}

type Names<State, Value> = { [Name in keyof State]: State[Name] extends Value ? Name : never }[keyof State];

/* eslint-disable @typescript-eslint/no-explicit-any -- the toolkit's own bounds of a thunk's types */
type AnyThunk = AsyncThunk<any, any, any>;
/* eslint-enable @typescript-eslint/no-explicit-any */

interface Answers<State, Thunk extends AnyThunk> {
  /** Requests of one kind outdate each other. By default each operation is a kind of its own. */
  kind?: string | ((argument: Parameters<Thunk>[0]) => string);
  /** The field that says how far the request has come, if there is one. */
  status?: Names<State, Status>;
  started?: (state: Draft<State>, action: ReturnType<Thunk['pending']>) => void;
  answered?: (state: Draft<State>, action: ReturnType<Thunk['fulfilled']>) => void;
  failed?: (state: Draft<State>, action: ReturnType<Thunk['rejected']>) => void;
}

/**
 * Takes the answers of an operation into a slot, as long as they are wanted: a newer request of the
 * same kind outdates an older one, and emptying the slot outdates all that are under way, since their
 * ids go with it. A stale response changes nothing.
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

/** For an operation that goes on after an answer, with a screen or a message: whether it is still wanted. */
export const isNewestRequest = ({ requests }: WithRequests, requestId: string): boolean =>
  Object.values(requests).includes(requestId);
