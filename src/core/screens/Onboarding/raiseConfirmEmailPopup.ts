import type { AppThunk } from '@/store';
import { showCheckEmailPopup } from '@/store/authentication/AuthenticationSlice';
import { loggedIn } from '@/store/authentication/loginStatus';

/**
 * At the end of the steps: a new member still has to confirm the e-mail address. Customers who come
 * from the consents of a social sign-in are signed in already and wait for no e-mail.
 */
export const raiseConfirmEmailPopup = (): AppThunk => (dispatch, getState) => {
  if (!loggedIn(getState())) dispatch(showCheckEmailPopup(true));
};
