import { createSlice } from '@reduxjs/toolkit';

import { NAV } from '@/constants/navigation';
import { SessionService } from '@/services/SessionService';

import { STATUS, type Status } from '../status';

/** Reserved for upcoming features. Events take their session id from the "session" slot, not from here. */
export const sessionSlice = createSlice({
  name: 'sessionSlice',
  initialState: {
    sessionId: SessionService.generateSessionId(),
    startTime: 0,
    screen: NAV.KEYS.SHOP as string,
    status: STATUS.DEFAULT as Status,
    error: '',
  },
  reducers: {
    setSessionStartTime(state) {
      state.startTime = Date.now();
    },
    refreshSessionId(state) {
      state.sessionId = SessionService.generateSessionId();
    },
  },
});
