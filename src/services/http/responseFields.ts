import { LogService } from '@/runtime/LogService';

/** Text fields that can consist of digits only. Some services then send them as numbers. */
const TEXTS = new Set(
  `first_name last_name FirstName LastName phone phoneNumber MobilePhone address1 address2 city state_code
   postal_code postalCode MailingPostalCode MembershipNumber name number_last_digits masked_number trackingNumber
   c_OMNIStatus`.split(/\s+/),
);

/**
 * Reviver for `JSON.parse` that removes null but keeps empty texts. Use this reviver for responses in which an empty
 * text has a meaning.
 */
export const withoutNulls = (_name: string, value: unknown): unknown =>
  Array.isArray(value) ? value.filter((entry) => entry !== undefined) : (value ?? undefined);

/**
 * Reviver for `JSON.parse` that removes null, empty and blank fields. Services send any of these for a field without a
 * value. The app treats such fields as missing.
 */
export function withoutEmpty(name: string, value: unknown): unknown {
  if (typeof value === 'number' && TEXTS.has(name)) return String(value);
  return typeof value === 'string' && !value.trim() ? undefined : withoutNulls(name, value);
}

/** Parses a response field that contains JSON as text. */
export const parseText = <Value>(text: string): Value | undefined =>
  JSON.parse(text, withoutEmpty) as Value | undefined;

/** Converts a response field. The field counts as missing if this returns undefined. */
type Reading<Value> = (sent: unknown) => Value | undefined;

/** Reads a number. Some services send numbers as text. */
export const asNumber: Reading<number> = (sent) => {
  const value = typeof sent === 'string' && sent.trim() ? Number(sent) : sent;
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
};

/** Reads a text. Some services send ids as numbers. */
export const asText: Reading<string> = (sent) =>
  (typeof sent === 'string' || typeof sent === 'number') && sent !== '' ? String(sent) : undefined;

export const asRecord = <Value extends object>(sent: unknown): Value | undefined =>
  typeof sent === 'object' && sent !== null ? (sent as Value) : undefined;

/** A reader for each required field of a type. The compiler reports missing readers. */
type RequiredFields<Entry> = {
  [Name in keyof Entry as undefined extends Entry[Name] ? never : Name]: Reading<Entry[Name]>;
};

/**
 * Creates a reader for a list in a response. Leaves out entries without a required field and logs them with the name
 * `kind`.
 */
export const listOf =
  <Entry extends object>(kind: string, fields: RequiredFields<Entry>) =>
  (sent: unknown): Entry[] =>
    (Array.isArray(sent) ? (sent as Record<string, unknown>[]) : []).flatMap((entry) => {
      const read = Object.entries<Reading<unknown>>(fields).map(([name, reading]) => [name, reading(entry[name])]);
      const missing = read.flatMap(([name, value]) => (value === undefined ? [name] : []));
      if (!missing.length) return { ...entry, ...Object.fromEntries(read) } as Entry;
      LogService.warn('Answers', `Left out a ${kind} without ${missing.join(', ')}`);
      return [];
    });
