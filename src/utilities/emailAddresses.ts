import { FORMS } from '@/constants/forms';

export const validateEmail = (text: string): boolean => FORMS.isValidEmail.test(text);
