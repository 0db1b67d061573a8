import { formConstants } from '@/constants/forms';

const PHONE_LENGTH = 13;
const PHONE_DIGITS = 10;

/** Fields whose values never hold a blank at either end, so it may go as soon as it is typed. */
const isTrimmedField = (name: string): boolean => /email|password|phone|postal|zip/i.test(name);

/** (ddd)ddd-dddd once there are seven digits; other texts stay as typed. */
const formatPhone = (text: string): string => text.replace(formConstants.validatePhoneCharacters, '($1)$2-$3');

/**
 * Normalises a text while it is typed. Keeps a trailing space where more words may follow, as in names;
 * `textWhenLeft` trims it on blur.
 */
export function textWhileTyping(fieldName: string, text: string): string {
  if (fieldName === 'phone') return formatPhone(text).slice(0, PHONE_LENGTH);
  return isTrimmedField(fieldName) ? text.trim() : text.trimStart();
}

export const textWhenLeft = (text: string): string => text.trimEnd();

export function maskPhone(text: string): string {
  return formatPhone(text.replace(formConstants.keepDigitsOnly, '').slice(0, PHONE_DIGITS));
}

export function maskName(text: string): string {
  return text.replace(formConstants.validateNameCharacters, '').trimStart();
}
