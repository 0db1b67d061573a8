import { ACTIONS } from '@/constants/actions';
import { NAV } from '@/constants/navigation';
import { SessionService } from '@/services/SessionService';

import type { AppThunk } from '..';
import { wipeSession } from '../session/sessionThunks';
import { makeActionCreator } from './actionCreator';
import type { Cases } from './cases';

export interface VisitState {
  /** Eight random digits. Purchase events contain this id. */
  sessionId: string;
  loggedIn: boolean;
  startTime: number | null;
  forceUpdate: boolean;
  /** Name of a route. */
  screen: string;
}

export const startVisit = (): VisitState => ({
  sessionId: SessionService.generateSessionId(),
  loggedIn: false,
  startTime: null,
  forceUpdate: false,
  screen: NAV.KEYS.SHOP,
});

export const visitCases: Cases<VisitState> = {
  [ACTIONS.SET_SESSION_START_TIME]: (state) => ({ ...state, startTime: Date.now() }),
  [ACTIONS.SESSION_ID_REFRESH]: (state) => ({ ...state, sessionId: SessionService.generateSessionId() }),
  [ACTIONS.FORCE_UPDATE]: (state) => ({ ...state, forceUpdate: true }),
  [ACTIONS.SCREEN_VIEW]: (state, { payload }) => ({ ...state, screen: payload.screen }),
};

export const startSetSession = makeActionCreator(ACTIONS.START_SET_SESSION);
export const finishSetSession = makeActionCreator(ACTIONS.FINISH_SET_SESSION);
export const startClearSession = makeActionCreator(ACTIONS.START_CLEAR_SESSION);
export const finishClearSession = makeActionCreator(ACTIONS.FINISH_CLEAR_SESSION);
export const setSessionStartTime = makeActionCreator(ACTIONS.SET_SESSION_START_TIME);
export const refreshSessionId = makeActionCreator(ACTIONS.SESSION_ID_REFRESH);
export const forceUpdate = makeActionCreator(ACTIONS.FORCE_UPDATE);
export const screenView = makeActionCreator<[{ screen: string }]>(ACTIONS.SCREEN_VIEW, 'payload');

/**
 * Removes the customer's stored data, as on sign-out. Await this before you store a new session. Otherwise, the new
 * session is removed, too.
 */
export const clearSession =
  (callback?: () => void): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(startClearSession());
    await wipeSession();
    dispatch(finishClearSession());
    callback?.();
  };
