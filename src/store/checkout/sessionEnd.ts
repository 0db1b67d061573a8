import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';

import type { AppThunk } from '..';
import { addToast, ToastReset } from '../toasts';

/** For a customer who was signed out on the way to an order: its steps are empty now. */
export const askToSignInAgain =
  (text: string): AppThunk =>
  (dispatch) => {
    NavigationService.navigate(NAV.STACKS.MAIN_TAB_STACK);
    NavigationService.navigate(NAV.STACKS.LOGIN_STACK, { screen: NAV.KEYS.AUTH });
    // Other requests have met the same end, and say less about it.
    dispatch(ToastReset());
    dispatch(addToast('CheckoutSlice', text, undefined, LogLevel.Info));
  };
