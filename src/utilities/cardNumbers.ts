import { hasCheckDigit } from '@/platform/payment/cardRules';

/** Luhn check of a card number, with blanks or hyphens or without. */
export const mod10Check = (text: string): boolean => !/[^\d\s-]/.test(text) && hasCheckDigit(text.replace(/\D/g, ''));

/** In blocks of four, as far as the longest number goes. */
export const formatCardNumber = (text: string): string =>
  text
    .replace(/\D/g, '')
    .slice(0, 16)
    .replace(/(\d{4})(?=\d)/g, '$1 ');

/** How the numbers of a vendor begin; the first that fits counts. */
const CARD_PREFIXES = [
  ['Master Card', /^(?:5[0-5]|67)/],
  ['Visa', /^4\d/],
  ['Amex', /^3[47]/],
  ['Discover', /^6(?:011|5)/],
] as const;

export const getCreditCardType = (number: string) => CARD_PREFIXES.find(([, prefix]) => prefix.test(number))?.[0];

/** Whether it begins like the cards that the shop takes; nothing is said about the rest. */
export const isCreditCardValid = (number: string): boolean => getCreditCardType(number) !== undefined;

/** Whether a card with this "MM/YY" is good, until that month is over. */
export function validateExpiryDate(text: string, now = new Date()): boolean {
  const [month = 0, year = 0] = text.split('/').map(Number);
  return month >= 1 && month <= 12 && new Date(2000 + year, month) >= now;
}
