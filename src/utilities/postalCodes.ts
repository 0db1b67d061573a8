import { Countries } from '@/config/country';
import { FORMS } from '@/constants/forms';

export const validatePostalCode = (text: string): boolean => FORMS.isValidPostalCode.test(text);
export const validateZipCode = (text: string): boolean => FORMS.isValidZipCode.test(text);

/** A postal code as it is typed. */
export function handleZipCode(text: string, country: string): string | undefined {
  if (country === Countries.USA) {
    const code = text.replace(/[^\d-]/g, '');
    const isOpen = code.length > 5 && !code.includes('-');
    return (isOpen ? `${code.slice(0, 5)}-${code.slice(5)}` : code).slice(0, 10);
  }
  if (country === Countries.Canada) {
    const code = text.toUpperCase().replace(/[^A-Z\d]/g, '');
    return code.length > 3 ? `${code.slice(0, 3)} ${code.slice(3)}` : code;
  }
  return undefined;
}
