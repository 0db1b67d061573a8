import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';

import type { Focusable, FormInputProps } from '@/core/components/inputs/formInput';
import { moveScreenReader } from '@/platform/screenReader';

export type FieldErrors<Values> = { readonly [Name in keyof Values]?: string };

const isSame = (one: unknown, other: unknown): boolean =>
  one instanceof Date && other instanceof Date ? one.getTime() === other.getTime() : Object.is(one, other);

/** Phones end a suggested word with a blank, and a press on a button leaves the field's focus where it is. */
export function withoutTrailingBlanks<Values extends object>(values: Values): Values {
  const entries = Object.entries(values).map(([name, value]: [string, unknown]) => [
    name,
    typeof value === 'string' ? value.trimEnd() : value,
  ]);
  return Object.fromEntries(entries) as Values;
}

/**
 * Props for the kit's inputs of a form whose values are kept elsewhere, such as in the store. An error is
 * shown once its field has been blurred.
 */
export function useFormInputs<Values extends object>(
  values: Values,
  errors: FieldErrors<Values>,
  setValue: <Field extends keyof Values & string>(name: Field, value: Values[Field]) => void,
) {
  type Name = keyof Values & string;
  const [touched, setTouched] = useState<ReadonlySet<string>>(new Set());
  /** In the order in which they came, which is that of the page. */
  const inputs = useRef(new Map<string, Focusable | null>());
  const ledTo = useRef<string>(undefined);

  const markTouched = (name: Name, isTouched: boolean): void =>
    setTouched((current) => {
      if (current.has(name) === isTouched) return current;
      const next = new Set(current);
      if (isTouched) next.add(name);
      else next.delete(name);
      return next;
    });

  /** Moves the focus to a field and leaves its error there, which goes when the customer moves it. */
  const leadTo = (name: Name): void => {
    const input = inputs.current.get(name);
    if (input?.isFocused?.()) {
      // The keyboard stays, and a screen reader comes back from the button.
      moveScreenReader(input as HostInstance);
      return;
    }
    ledTo.current = name;
    input?.focus();
  };

  const leadToFault = (): void => {
    const fault = [...inputs.current.keys()].find((name) => errors[name as Name]);
    if (fault) leadTo(fault as Name);
  };
  const [refusal, setRefusal] = useState<{ lead: () => void }>();
  // After the messages have appeared: a screen reader reads them with their field.
  useEffect(() => refusal?.lead(), [refusal]);

  /** Shows the errors of these fields. */
  const touch = (names: readonly Name[]): void => setTouched((current) => new Set([...current, ...names]));

  return {
    values,
    setValue,
    touch,

    /** Hides all errors, as in a form that nobody has touched. */
    untouch: (): void => setTouched(new Set()),

    leadTo,

    /** True when these fields are valid. Otherwise it shows their errors, and `lead` leads to one of them. */
    check(names: readonly Name[], lead = leadToFault): boolean {
      touch(names);
      const isValid = names.every((name) => !errors[name]);
      if (!isValid) setRefusal({ lead });
      return isValid;
    },

    /** Props for one of the kit's inputs. The return key focuses the field `next`. */
    input: <Field extends Name>(name: Field, next?: Name) =>
      ({
        name,
        value: values[name],
        error: errors[name],
        touched: touched.has(name),
        onChange: (value) => setValue(name, value),
        onFocus: () => {
          if (ledTo.current !== name) markTouched(name, false);
          ledTo.current = undefined;
        },
        onBlur: () => markTouched(name, true),
        onSubmitEditing: () => next && inputs.current.get(next)?.focus(),
        ref: (input: Focusable | null) => void inputs.current.set(name, input),
      }) satisfies FormInputProps<Values[Field]> & { ref: unknown },
  };
}

export type FormInputs<Values extends object> = ReturnType<typeof useFormInputs<Values>>;

/** Form state for the kit's inputs: values, errors and touched fields. Submitting shows all errors. */
export function useFormFields<Values extends object>(
  startValues: () => Values,
  check: (values: Values) => FieldErrors<Values>,
) {
  type Name = keyof Values & string;
  const [start] = useState(startValues);
  const [values, setValues] = useState(start);

  const errors = check(values);
  const isValid = Object.values(errors).every((message) => !message);
  const names = Object.keys({ ...values, ...errors }) as Name[];

  const inputs = useFormInputs(values, errors, (name, value) =>
    setValues((current) => ({ ...current, [name]: value })),
  );

  return {
    ...inputs,
    errors,
    isValid,
    isChanged: names.some((name) => !isSame(values[name], start[name])),

    /** Calls back with the values when all of them are valid. Otherwise `check` says what happens. */
    submit(send: (values: Values) => void, lead?: () => void): void {
      if (inputs.check(names, lead)) send(withoutTrailingBlanks(values));
    },
  };
}

export type FormFields<Values extends object> = ReturnType<typeof useFormFields<Values>>;
