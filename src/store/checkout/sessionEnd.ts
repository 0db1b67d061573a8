import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';

import type { AppThunk } from '..';
import { addToast } from '../toasts';

/** For a customer who was signed out on the way to an order: its steps are empty now. */
export const askToSignInAgain =
  (text: string): AppThunk =>
  (dispatch) => {
    // As after any sign-out: no invitation to join covers the message.
    NavigationService.navigate(NAV.STACKS.HOME_STACK, { screen: NAV.KEYS.HOME, params: { justLoggedOut: true } });
    dispatch(addToast('CheckoutSlice', text, undefined, LogLevel.Info));
  };
