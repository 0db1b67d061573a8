/*
 * Keeps a session id, a start time, a screen and a status, and builds them afresh, with a new id,
 * whenever the customer leaves.
 */
import { createSlice } from '@reduxjs/toolkit';

import { NAV } from '@/constants/navigation';
import { SessionService } from '@/services/SessionService';

import { customerLeft } from '../customerLeft';
import { STATUS, type Status } from '../status';

/**
 * A function and not an object, so that each initial state gets its own id.
 */
const atStart = () => ({
  sessionId: SessionService.generateSessionId(),
  startTime: 0,
  screen: NAV.KEYS.SHOP as string,
  status: STATUS.DEFAULT as Status,
  error: '',
});

/** Unused. The app's session id is in the slice `session`. */
export const sessionSlice = createSlice({
  name: 'sessionSlice',
  initialState: atStart,
  reducers: {
    setSessionStartTime(state) {
      state.startTime = Date.now();
    },
    // Keeps the start time.
    refreshSessionId(state) {
      state.sessionId = SessionService.generateSessionId();
    },
  },
  extraReducers: (builder) => builder.addCase(customerLeft, atStart),
});

export const userSessionReducer = sessionSlice.reducer;
