import type { Reducer, UnknownAction } from '@reduxjs/toolkit';

import { customerLeft } from '../customerLeft';

/**
 * What a slot does on each older action, by its type. A case returns a new record, or the given one when nothing
 * changes.
 */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each type has fields of its own
export type Cases<State> = Record<string, (state: State, action: any) => State>;

/** The record after an older action; the very same one when no case is about it. */
export const applyCase = <State>(cases: Cases<State>, state: State, action: UnknownAction): State =>
  Object.hasOwn(cases, action.type) ? cases[action.type]!(state, action) : state;

/** A slot that belongs to the older generation alone. It is emptied when the customer leaves. */
export const createOlderReducer =
  <State>(initial: State, cases: Cases<State>): Reducer<State> =>
  (state = initial, action) =>
    customerLeft.match(action) ? initial : applyCase(cases, state, action);
