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

/** Reads a date such as "0330". Returns undefined if the month doesn't exist or is over. */
export function readExpiry(digits: string, now = new Date()): { month: string; year: string } | undefined {
  const [, month, shortYear] = /^(0[1-9]|1[0-2])(\d\d)$/.exec(digits) ?? [];
  if (!month || !shortYear) return undefined;
  // A card is valid until the end of its last month.
  if (new Date(2000 + Number(shortYear), Number(month)) <= now) return undefined;
  return { month, year: `20${shortYear}` };
}
