import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';

import type { AppThunk } from '..';
import { addToast, ToastReset } from '../toasts';

/**
 * Shows a message when a session ends in the bag or the checkout. Also opens the sign-in, since both have no data without
 * a session, unless another customer has signed in since.
 */
export const askToSignInAgain =
  (text: string): AppThunk =>
  (dispatch, getState) => {
    NavigationService.navigate(NAV.STACKS.MAIN_TAB_STACK);
    if (!getState().userProfile.customerID)
      NavigationService.navigate(NAV.STACKS.LOGIN_STACK, { screen: NAV.KEYS.AUTH });
    // Remove toasts of other requests that failed for the same reason: they are less specific.
    dispatch(ToastReset());
    dispatch(addToast('CheckoutSlice', text, undefined, LogLevel.Info));
  };
