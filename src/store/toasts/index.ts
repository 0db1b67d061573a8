import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { safeTranslate } from '@/localisation';
import { uuid } from '@/platform/uuid';
import { LogLevel, LogService } from '@/runtime/LogService';

import type { AppThunk } from '..';

/** A toast at the top of the screen; toasts are shown one at a time. */
export interface ToastRecord {
  id: string;
  text: string;
}

/** Kinds of the toasts that a screen raises for itself. */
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
  /** Why there is no order. */
  NO_ORDER: 'noOrderToast',
} as const;

const toastSlice = createSlice({
  name: 'Toasts',
  initialState: [] as ToastRecord[],
  reducers: {
    Add(toasts, { payload }: PayloadAction<ToastRecord>) {
      toasts.push(payload);
    },
    Remove: (toasts, { payload }: PayloadAction<string>) => toasts.filter(({ id }) => id !== payload),
    Reset: () => [],
  },
});

export const { Add: ToastAdd, Remove: ToastRemove, Reset: ToastReset } = toastSlice.actions;
export const toastReducer = toastSlice.reducer;

/**
 * Logs a failure and shows its text, unless the same text is shown or waiting already. At the levels
 * "error" and "fatal" the log throws without data: then nothing is shown either.
 */
export function addToast(scope: string, text: string, data?: unknown, level: LogLevel = LogLevel.Error): AppThunk {
  return (dispatch, getState) => {
    LogService[level](scope, text, data);
    const isKnown = getState().app.toasts.some((toast) => toast.text === text);
    if (!isKnown) dispatch(ToastAdd({ id: uuid(), text }));
  };
}

/** `addToast` with the text that stands under "toasts.", the scope and the key, else a general one. */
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
