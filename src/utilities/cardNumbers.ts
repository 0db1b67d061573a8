/** Luhn check of a card number. */
export function mod10Check(text: string): boolean {
  if (/[^\d\s-]/.test(text)) return false;
  const digits = Array.from(text.replace(/\D/g, ''), Number).reverse();
  const sum = digits.reduce((total, digit, index) => {
    const weighted = index % 2 ? digit * 2 : digit;
    return total + (weighted > 9 ? weighted - 9 : weighted);
  }, 0);
  return sum % 10 === 0;
}

/** How the numbers of a vendor begin; the first that fits counts. */
const CARD_PREFIXES = [
  ['Master Card', /^(?:5[0-5]|67)/],
  ['Visa', /^4\d/],
  ['Amex', /^3[47]/],
  ['Discover', /^6(?:011|5)/],
] as const;

export const cardVendor = (number: string) => CARD_PREFIXES.find(([, prefix]) => prefix.test(number))?.[0];
