import { type Ref, type RefObject, useImperativeHandle } from 'react';
import { Keyboard, type View } from 'react-native';

export interface Focusable {
  focus: () => void;
}

/**
 * What each input of a form takes, whatever it asks for. `useFormFields` gives it; a form that keeps
 * its values elsewhere hands in the same.
 */
export interface FormInputProps<Value, None = never> {
  name: string;
  /** `None` is what may stand there before anything is typed or chosen. */
  value: Value | None;
  /** What is wrong with the value. Shown while the field counts as touched. */
  error?: string | null;
  touched?: boolean;
  onChange: (value: Value) => void;
  /** The field is being edited: no message until it is left. */
  onFocus?: () => void;
  onBlur?: () => void;
  /** The return key, in inputs that have one. */
  onSubmitEditing?: () => void;
}

/** The message, as far as the customer should be told by now. */
export const shownError = ({ error, touched }: Pick<FormInputProps<unknown>, 'error' | 'touched'>): string =>
  (touched && error) || '';

/** For inputs without a text of their own: the field before leads here, which puts the keyboard away. */
export function useFocusWithoutKeyboard(ref: Ref<Focusable> | undefined, view: RefObject<View | null>): void {
  useImperativeHandle(ref, () => ({
    focus() {
      Keyboard.dismiss();
      view.current?.focus();
    },
  }));
}
