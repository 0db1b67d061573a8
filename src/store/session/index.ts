import type { Reducer } from '@reduxjs/toolkit';

import { applyCase } from '../older/cases';
import { startVisit, visitCases, type VisitState } from '../older/session';

export { refreshSessionId } from '../older/session';
export { checkForMaintenance, checkForUpdate, wipeSession } from './sessionThunks';

/** The app's visit. Signing in or out doesn't change it; returning to the foreground starts a new one. */
export const sessionReducer: Reducer<VisitState> = (state = startVisit(), action) =>
  applyCase(visitCases, state, action);
