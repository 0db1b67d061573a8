import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';

import type { AppThunk } from '..';
import { addToast, ToastReset } from '../toasts';

/** Leads customers whose session has ended during checkout to the sign-in: the steps have nothing to show any more. */
export const askToSignInAgain =
  (text: string): AppThunk =>
  (dispatch) => {
    NavigationService.navigate(NAV.STACKS.MAIN_TAB_STACK);
    NavigationService.navigate(NAV.STACKS.LOGIN_STACK, { screen: NAV.KEYS.AUTH });
    // Other requests have failed for the same reason, and their toasts say less.
    dispatch(ToastReset());
    dispatch(addToast('CheckoutSlice', text, undefined, LogLevel.Info));
  };
