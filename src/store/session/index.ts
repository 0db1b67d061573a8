import type { Reducer } from '@reduxjs/toolkit';

import { applyCase } from '../older/cases';
import { startVisit, visitCases, type VisitState } from '../older/session';

export { refreshSessionId } from '../older/session';
export { checkForMaintenance, checkForUpdate, wipeSession } from './sessionThunks';

/** The app's visit. It is no customer's: only its return to the foreground renews it. */
export const sessionReducer: Reducer<VisitState> = (state = startVisit(), action) =>
  applyCase(visitCases, state, action);
