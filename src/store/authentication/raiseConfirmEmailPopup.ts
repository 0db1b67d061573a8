import type { AppThunk } from '..';
import { showCheckEmailPopup } from './AuthenticationSlice';
import { loggedIn } from './loginStatus';

/**
 * Shows the e-mail confirmation popup after a registration. Customers who arrive from a social sign-in are already
 * signed in and get no such e-mail.
 */
export const raiseConfirmEmailPopup = (): AppThunk => (dispatch, getState) => {
  if (!loggedIn(getState())) dispatch(showCheckEmailPopup(true));
};
