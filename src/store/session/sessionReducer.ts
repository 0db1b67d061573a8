import { ACTIONS, makeActionCreator } from '@/constants/actions';
import { NAV } from '@/constants/navigation';
import { SessionService } from '@/services/SessionService';

interface SessionState {
  /** Eight digits; purchase events carry it. Renewed when the app returns to the foreground. */
  sessionId: string;
  loggedIn: boolean;
  startTime: number | null;
  forceUpdate: boolean;
  screen: string;
}

const initialState: SessionState = {
  sessionId: SessionService.generateSessionId(),
  loggedIn: false,
  startTime: null,
  forceUpdate: false,
  screen: NAV.KEYS.SHOP,
};

export const startSetSession = makeActionCreator(ACTIONS.START_SET_SESSION);
export const finishSetSession = makeActionCreator(ACTIONS.FINISH_SET_SESSION);
export const startClearSession = makeActionCreator(ACTIONS.START_CLEAR_SESSION);
export const finishClearSession = makeActionCreator(ACTIONS.FINISH_CLEAR_SESSION);
export const setSessionStartTime = makeActionCreator(ACTIONS.SET_SESSION_START_TIME);
export const refreshSessionId = makeActionCreator(ACTIONS.SESSION_ID_REFRESH);
export const forceUpdate = makeActionCreator(ACTIONS.FORCE_UPDATE);
export const screenView = makeActionCreator(ACTIONS.SCREEN_VIEW, 'payload');

type SessionAction = { type: string; payload?: { screen: string } };

export function sessionReducer(state: SessionState = initialState, action: SessionAction): SessionState {
  switch (action.type) {
    case ACTIONS.SET_SESSION_START_TIME:
      return { ...state, startTime: Date.now() };
    case ACTIONS.SESSION_ID_REFRESH:
      return { ...state, sessionId: SessionService.generateSessionId() };
    case ACTIONS.FORCE_UPDATE:
      return { ...state, forceUpdate: true };
    case ACTIONS.SCREEN_VIEW:
      return action.payload ? { ...state, screen: action.payload.screen } : state;
    default:
      return state;
  }
}
