import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { safeTranslate } from '@/localisation';
import { uuid } from '@/platform/uuid';
import { LogLevel, LogService } from '@/runtime/LogService';

import type { AppThunk } from '..';

/** A toast at the top of the screen. Only one is shown at a time. */
export interface ToastRecord {
  id: string;
  text: string;
  /** The operation that has failed, such as "BazaarvoiceActions.fetchMoreReviews". */
  scope?: string;
}

/** Types of toasts that screens show with `useToast`. */
export const ToastType = {
  SUCCESS: 'success',
  ERROR: 'error',
  INFO: 'info',
  WARNING: 'warning',
  DEFAULT: 'default',
} as const;
export type ToastType = (typeof ToastType)[keyof typeof ToastType];

export const ToastPosition = { TOP: 'top', BOTTOM: 'bottom' } as const;
export type ToastPosition = (typeof ToastPosition)[keyof typeof ToastPosition];

export const ToastIds = {
  ADDRESS_DELETED: 'addressDeletedToast',
  ERROR_ADDRESS_DELETED: 'addressDeletedErrorToast',
  SET_DEFAULT_ADDRESS: 'defaultAddressSuccessToast',
  ERROR_SET_DEFAULT_ADDRESS: 'defaultAddressErrorToast',
  /** What has happened to a payment, the bag or the delivery during checkout. */
  CHECKOUT_MESSAGE: 'checkoutMessageToast',
} as const;

const toastSlice = createSlice({
  name: 'Toasts',
  initialState: [] as ToastRecord[],
  reducers: {
    Add(toasts, { payload }: PayloadAction<ToastRecord>) {
      toasts.push(payload);
    },
    Remove: (toasts, { payload }: PayloadAction<string>) => toasts.filter(({ id }) => id !== payload),
    RemoveScopes: (toasts, { payload }: PayloadAction<readonly string[]>) =>
      toasts.filter(({ scope = '' }) => !payload.includes(scope)),
    Reset: () => [],
  },
});

export const {
  Add: ToastAdd,
  Remove: ToastRemove,
  RemoveScopes: ToastRemoveScopes,
  Reset: ToastReset,
} = toastSlice.actions;
export const toastReducer = toastSlice.reducer;

/**
 * Logs a failure. Also shows its text, unless a toast with the same text is already shown or waiting. The log levels
 * "error" and "fatal" require `data`: if it is missing, the thunk throws and shows nothing.
 */
export function addToast(scope: string, text: string, data?: unknown, level: LogLevel = LogLevel.Error): AppThunk {
  return (dispatch, getState) => {
    LogService[level](scope, text, data);
    const isKnown = getState().app.toasts.some((toast) => toast.text === text);
    if (!isKnown) dispatch(ToastAdd({ id: uuid(), text, scope }));
  };
}

/** Same as `addToast`, with the text at "toasts.SCOPE.KEY" or a general text if there is none. */
export function addToastI18n(scope: string, key: string, data?: unknown, level?: LogLevel): AppThunk {
  const category = `${scope}.${key}`;
  const text = safeTranslate(`toasts.${category}`, 'global.toasts.messages.GENERAL');
  return addToast(category, text, data, level);
}

export function removeToasts(id: string): AppThunk {
  return (dispatch) => {
    dispatch(ToastRemove(id));
  };
}
