import type { Reducer } from '@reduxjs/toolkit';

import { applyCase } from '../older/cases';
import { startVisit, visitCases, type VisitState } from '../older/session';

export { refreshSessionId } from '../older/session';
export { checkForMaintenance, checkForUpdate, wipeSession } from './sessionThunks';

/**
 * State of the current visit. A new visit starts when the app returns to the foreground, but not when the customer
 * signs in or out.
 */
export const sessionReducer: Reducer<VisitState> = (state = startVisit(), action) =>
  applyCase(visitCases, state, action);
