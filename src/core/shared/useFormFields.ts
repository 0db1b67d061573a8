import { useRef, useState } from 'react';

import type { Focusable, FormInputProps } from '@/core/components/inputs/formInput';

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
  const inputs = useRef(new Map<string, Focusable>());
  const ledTo = useRef<string>(undefined);

  const markTouched = (name: Name, isTouched: boolean): void =>
    setTouched((current) => {
      if (current.has(name) === isTouched) return current;
      const next = new Set(current);
      if (isTouched) next.add(name);
      else next.delete(name);
      return next;
    });

  return {
    values,
    setValue,
    /** Shows the errors of these fields. */
    touch: (names: readonly Name[]): void => setTouched((current) => new Set([...current, ...names])),

    /** Hides all errors, as in a form that nobody has touched. */
    untouch: (): void => setTouched(new Set()),

    /** Moves the focus to a field and leaves its error there, which goes when the customer moves it. */
    leadTo: (name: Name): void => {
      ledTo.current = name;
      inputs.current.get(name)?.focus();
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
        ref: (input: Focusable | null) => {
          if (input) inputs.current.set(name, input);
          else inputs.current.delete(name);
        },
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

    /** Calls back with the values when all of them are valid. */
    submit(send: (values: Values) => void): void {
      inputs.touch(names);
      if (isValid) send(withoutTrailingBlanks(values));
    },
  };
}

export type FormFields<Values extends object> = ReturnType<typeof useFormFields<Values>>;
