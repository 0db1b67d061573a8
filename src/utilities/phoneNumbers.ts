import { FORMS } from '@/constants/forms';

/** Ten digits, however they are written. No digit at all is valid too: the number is optional. */
export function validatePhoneNumber(text: string): boolean {
  const digits = text.replace(/\D/g, '');
  if (!digits) return true;
  return FORMS.isValidPhoneNumber.test(`(${digits.slice(0, 3)})${digits.slice(3, 6)}-${digits.slice(6)}`);
}
