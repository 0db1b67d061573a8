import { LogService } from '@/runtime/LogService';

/** Texts that may hold digits alone: some services write them as numbers then. */
const TEXTS = new Set(
  `first_name last_name FirstName LastName phone phoneNumber MobilePhone address1 address2 city state_code
   postal_code postalCode MailingPostalCode MembershipNumber name number_last_digits masked_number trackingNumber
   c_OMNIStatus`.split(/\s+/),
);

/** For answers in which an empty text has a meaning. */
export const withoutNulls = (_name: string, value: unknown): unknown =>
  Array.isArray(value) ? value.filter((entry) => entry !== undefined) : (value ?? undefined);

/**
 * For `JSON.parse`. Services leave out a field that holds nothing, or send null, an empty text or a blank for it: for the
 * app it is missing either way.
 */
export function withoutEmpty(name: string, value: unknown): unknown {
  if (typeof value === 'number' && TEXTS.has(name)) return String(value);
  return typeof value === 'string' && !value.trim() ? undefined : withoutNulls(name, value);
}

/** Some fields of an answer hold JSON as text. */
export const parseText = <Value>(text: string): Value | undefined =>
  JSON.parse(text, withoutEmpty) as Value | undefined;

/** How a field of an answer is read. It counts as missing when that gives undefined. */
type Reading<Value> = (sent: unknown) => Value | undefined;

/** Some services write their numbers as texts … */
export const asNumber: Reading<number> = (sent) => {
  const value = typeof sent === 'string' && sent.trim() ? Number(sent) : sent;
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
};

/** … and ids as numbers. */
export const asText: Reading<string> = (sent) =>
  (typeof sent === 'string' || typeof sent === 'number') && sent !== '' ? String(sent) : undefined;

export const asRecord = <Value extends object>(sent: unknown): Value | undefined =>
  typeof sent === 'object' && sent !== null ? (sent as Value) : undefined;

/** Exactly the fields that a type requires: so no check can fall behind its type. */
type RequiredFields<Entry> = {
  [Name in keyof Entry as undefined extends Entry[Name] ? never : Name]: Reading<Entry[Name]>;
};

/**
 * Reads a list of an answer. Entries without a field that their type requires can't be shown: they are left out, and
 * logged as `kind`.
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
