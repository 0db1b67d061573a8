/** Returns the card's brand as the payment provider names it, or undefined if the number doesn't reveal it. */
export function brandOf(number: string): string | undefined {
  const brands: readonly (readonly [string, RegExp])[] = [
    ['visa', /^4/],
    ['mc', /^(5[1-5]|2[2-7])/],
    ['amex', /^3[47]/],
    ['jcb', /^35/],
    ['discover', /^6/],
  ];
  return brands.find(([, start]) => start.test(number))?.[0];
}

export const securityCodeLength = (brand: string | undefined): number => (brand === 'amex' ? 4 : 3);

/** Groups the digits as they are printed on the card. */
export function groupDigits(number: string): string {
  const groups =
    brandOf(number) === 'amex' ? /^(\d{1,4})(\d{1,6})?(\d{1,5})?/ : /^(\d{1,4})(\d{1,4})?(\d{1,4})?(\d{1,7})?/;
  return groups.exec(number)?.slice(1).filter(Boolean).join(' ') ?? '';
}

/** The Luhn check, for digits only. */
export function hasCheckDigit(number: string): boolean {
  const sum = Array.from(number, Number)
    .reverse()
    .reduce((total, digit, index) => total + (index % 2 ? (digit * 2 > 9 ? digit * 2 - 9 : digit * 2) : digit), 0);
  return sum % 10 === 0;
}

export const isCardNumber = (number: string): boolean => /^\d{12,19}$/.test(number) && hasCheckDigit(number);

/**
 * Adds the slash to an expiry date while it is typed or pasted. Keeps the month and the year as they are written, such
 * as "1/30" and "01/2030", so that typing and deleting don't change other digits.
 */
export function formatExpiry(text: string): string {
  // Without a separator, "130" means January 2030, since there is no month 13.
  const [, month = '', rest = ''] = /^\s*(\d{1,2}(?=\D|$)|0\d|1[0-2]|\d)?(.*)/.exec(text) ?? [];
  const year = rest.replace(/\D/g, '');
  return `${month}${year || (month && rest) ? '/' : ''}${year.slice(0, year.startsWith('20') ? 4 : 2)}`;
}

/** Reads a date such as "03/30", "3/2030" or "0330". Returns undefined if the month doesn't exist or is over. */
export function readExpiry(text: string, now = new Date()): { month: string; year: string } | undefined {
  const [, month, shortYear] = /^(0?[1-9]|1[0-2])\/?(?:20)?(\d\d)$/.exec(text) ?? [];
  if (!month || !shortYear) return undefined;
  // A card is valid until the end of its last month.
  if (new Date(2000 + Number(shortYear), Number(month)) <= now) return undefined;
  return { month: month.padStart(2, '0'), year: `20${shortYear}` };
}
