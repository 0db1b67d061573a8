import { type Ref, type RefObject, useImperativeHandle } from 'react';
import { Keyboard, type View } from 'react-native';

import { isBrowser } from '@/platform/os';
import { moveScreenReader } from '@/platform/screenReader';

import { scrollToFieldWithoutKeyboard } from './useKeyboardInset';

export interface Focusable {
  focus: () => void;
  /** Text fields only. */
  isFocused?: () => boolean;
}

/** Props of every form input. `useFormFields` returns them, or `useFormInputs` for values in the Redux store. */
export interface FormInputProps<Value, None = never> {
  name: string;
  /** The current value. `None` is the type that stands for an empty input, such as `undefined`. */
  value: Value | None;
  /** Shown only while `touched` is set. */
  error?: string | null;
  touched?: boolean;
  onChange: (value: Value) => void;
  /** Clears `touched`, so that no error shows during editing. */
  onFocus?: () => void;
  onBlur?: () => void;
  /** Called when the return key is pressed. Text inputs only. */
  onSubmitEditing?: () => void;
}

/** The error message to show, or an empty string. */
export const shownError = ({ error, touched }: Pick<FormInputProps<unknown>, 'error' | 'touched'>): string =>
  (touched && error) || '';

/**
 * Adds `focus()` to the ref of an input without a text field, such as a check box. The return key of the previous field
 * can then focus the input.
 */
export function useFocusWithoutKeyboard(ref: Ref<Focusable> | undefined, view: RefObject<View | null>): void {
  useImperativeHandle(ref, () => ({
    focus() {
      Keyboard.dismiss();
      if (!view.current) return;
      view.current.focus();
      moveScreenReader(view.current);
      if (!isBrowser) scrollToFieldWithoutKeyboard(view);
    },
  }));
}
