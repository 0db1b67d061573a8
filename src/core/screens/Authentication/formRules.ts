import type { FieldErrors } from '@/core/shared/useFormFields';
import { mergedTranslator } from '@/localisation';

export interface SignInValues {
  email: string;
  password: string;
}

export interface SignUpValues extends SignInValues {
  termsAndConditions: boolean;
  /** Consent to the brand's e-mails, despite its name. */
  smsSubscription: boolean;
}

// The alternatives don't overlap, which avoids catastrophic backtracking on long texts.
const EMAIL = /^[^\s@.,;:<>()[\]\\"]+(?:\.[^\s@.,;:<>()[\]\\"]+)*@(?:[a-z\d-]+\.)+[a-z]{2,}$/i;

export const isEmailAddress = (text: string): boolean => EMAIL.test(text);

const MIN_PASSWORD_LENGTH = 8;
const PASSWORD = /^(?=.*\d)(?=.*[a-z])(?=.*[A-Z])(?=.*[!-/:-@[-`{-~])\S+$/;

/** Only the letters of the address count: those of "mary.ann7@…" are "maryann". */
function containsUserName(password: string, email: string): boolean {
  const userName = (email.split('@')[0] ?? '').toLowerCase().replace(/[^a-z]/g, '');
  return userName !== '' && password.toLowerCase().includes(userName);
}

function emailError(email: string): string | undefined {
  if (!email) return mergedTranslator.t('authentication.emailInput.required');
  return isEmailAddress(email) ? undefined : mergedTranslator.t('authentication.emailInput.valid');
}

const missingPassword = (password: string): string | undefined =>
  password ? undefined : mergedTranslator.t('authentication.passwordInput.required');

export function signInErrors({ email, password }: SignInValues): FieldErrors<SignInValues> {
  return { email: emailError(email), password: missingPassword(password) };
}

export function signUpErrors({ email, password, termsAndConditions }: SignUpValues): FieldErrors<SignUpValues> {
  const isGoodPassword =
    password.length >= MIN_PASSWORD_LENGTH && PASSWORD.test(password) && !containsUserName(password, email);
  return {
    email: emailError(email),
    password:
      missingPassword(password) ??
      (isGoodPassword ? undefined : mergedTranslator.t('authentication.passwordInput.error')),
    termsAndConditions: termsAndConditions ? undefined : mergedTranslator.t('termsAndConditions.errorText'),
  };
}
