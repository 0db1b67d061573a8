import type { AppThunk } from '..';
import { showCheckEmailPopup } from './AuthenticationSlice';
import { loggedIn } from './loginStatus';

/**
 * At the end of the steps after a registration: a new member still has to confirm the e-mail address. Customers who come
 * from the consents of a social sign-in are signed in already and wait for no e-mail.
 */
export const raiseConfirmEmailPopup = (): AppThunk => (dispatch, getState) => {
  if (!loggedIn(getState())) dispatch(showCheckEmailPopup(true));
};
