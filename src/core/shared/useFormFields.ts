import { useRef, useState } from 'react';

import type { Focusable, FormInputProps } from '@/core/components/inputs/formInput';

export type FieldErrors<Values> = { readonly [Name in keyof Values]?: string };

const isSame = (one: unknown, other: unknown): boolean =>
  one instanceof Date && other instanceof Date ? one.getTime() === other.getTime() : Object.is(one, other);

function withoutTrailingBlanks<Values extends object>(values: Values): Values {
  const entries = Object.entries(values).map(([name, value]: [string, unknown]) => [
    name,
    typeof value === 'string' ? value.trimEnd() : value,
  ]);
  return Object.fromEntries(entries) as Values;
}

/**
 * Form state for the kit's inputs: values, errors and touched fields. An error is shown once its field
 * has been blurred; submitting shows all of them.
 */
export function useFormFields<Values extends object>(
  startValues: () => Values,
  check: (values: Values) => FieldErrors<Values>,
) {
  type Name = keyof Values & string;
  const [start] = useState(startValues);
  const [values, setValues] = useState(start);
  const [touched, setTouched] = useState<ReadonlySet<string>>(new Set());
  const inputs = useRef(new Map<string, Focusable>());

  const errors = check(values);
  const isValid = Object.values(errors).every((message) => !message);
  const names = Object.keys({ ...values, ...errors }) as Name[];

  const setValue = <Field extends Name>(name: Field, value: Values[Field]): void =>
    setValues((current) => ({ ...current, [name]: value }));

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
    errors,
    isValid,
    isChanged: names.some((name) => !isSame(values[name], start[name])),
    setValue,

    /** Props for one of the kit's inputs. The return key focuses the field `next`. */
    input: <Field extends Name>(name: Field, next?: Name) =>
      ({
        name,
        value: values[name],
        error: errors[name],
        touched: touched.has(name),
        onChange: (value) => setValue(name, value),
        onFocus: () => markTouched(name, false),
        onBlur: () => markTouched(name, true),
        onSubmitEditing: () => next && inputs.current.get(next)?.focus(),
        ref: (input: Focusable | null) => {
          if (input) inputs.current.set(name, input);
          else inputs.current.delete(name);
        },
      }) satisfies FormInputProps<Values[Field]> & { ref: unknown },

    /** Calls back with the values when all of them are valid. */
    submit(send: (values: Values) => void): void {
      setTouched(new Set(names));
      if (isValid) send(withoutTrailingBlanks(values));
    },
  };
}

export type FormFields<Values extends object> = ReturnType<typeof useFormFields<Values>>;
