import type { Reducer, UnknownAction } from '@reduxjs/toolkit';

import { customerLeft } from '../customerLeft';

/** Reducers of an older slice by action type. They run without Immer: return a new object, and don't change `state`. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each type has fields of its own
export type Cases<State> = Record<string, (state: State, action: any) => State>;

/** The state after an older action. Returns the same object if there is no case for the action. */
export const applyCase = <State>(cases: Cases<State>, state: State, action: UnknownAction): State =>
  Object.hasOwn(cases, action.type) ? cases[action.type]!(state, action) : state;

/** Creates the reducer of a slice that only the older actions change. Signing out resets the slice. */
export const createOlderReducer =
  <State>(initial: State, cases: Cases<State>): Reducer<State> =>
  (state = initial, action) =>
    customerLeft.match(action) ? initial : applyCase(cases, state, action);
