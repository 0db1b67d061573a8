import { createSlice } from '@reduxjs/toolkit';

import { SessionService } from '@/services/SessionService';

export { checkForMaintenance, checkForUpdate, clearSession } from './sessionThunks';

const sessionSlice = createSlice({
  name: 'session',
  /** Eight digits for this visit; purchase events carry them. */
  initialState: () => ({ sessionId: SessionService.generateSessionId() }),
  reducers: {
    refreshSessionId: () => ({ sessionId: SessionService.generateSessionId() }),
  },
});

export const { refreshSessionId } = sessionSlice.actions;
export const sessionReducer = sessionSlice.reducer;
