import { hasCheckDigit } from '@/platform/payment/cardRules';

/** Validates the check digit of a card number (Luhn algorithm). Spaces and hyphens are allowed. */
export const mod10Check = (text: string): boolean => !/[^\d\s-]/.test(text) && hasCheckDigit(text.replace(/\D/g, ''));

/** Formats a card number in groups of four digits. Cuts off digits after the 16th. */
export const formatCardNumber = (text: string): string =>
  text
    .replace(/\D/g, '')
    .slice(0, 16)
    .replace(/(\d{4})(?=\d)/g, '$1 ');

const CARD_PREFIXES = [
  ['Master Card', /^(?:5[0-5]|67)/],
  ['Visa', /^4\d/],
  ['Amex', /^3[47]/],
  ['Discover', /^6(?:011|5)/],
] as const;

export const getCreditCardType = (number: string) => CARD_PREFIXES.find(([, prefix]) => prefix.test(number))?.[0];

/** Whether the prefix belongs to one of these card brands. Doesn't validate the rest of the number. */
export const isCreditCardValid = (number: string): boolean => getCreditCardType(number) !== undefined;

/** Whether a card with the expiry date "MM/YY" is still valid. Cards are valid until the end of the month. */
export function validateExpiryDate(text: string, now = new Date()): boolean {
  const [month = 0, year = 0] = text.split('/').map(Number);
  return month >= 1 && month <= 12 && new Date(2000 + year, month) >= now;
}
