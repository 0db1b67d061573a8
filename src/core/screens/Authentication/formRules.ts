import type { FieldErrors } from '@/core/shared/useFormFields';
import { mergedTranslator } from '@/localisation';
import { isGoodPassword, validateEmail } from '@/utilities/fieldRules';

export interface SignInValues {
  email: string;
  password: string;
}

export interface SignUpValues extends SignInValues {
  termsAndConditions: boolean;
  /** Consent to the brand's e-mails. The name is misleading: text messages aren't included. */
  smsSubscription: boolean;
}

function emailError(email: string): string | undefined {
  if (!email) return mergedTranslator.t('authentication.emailInput.required');
  return validateEmail(email) ? undefined : mergedTranslator.t('authentication.emailInput.valid');
}

const missingPassword = (password: string): string | undefined =>
  password ? undefined : mergedTranslator.t('authentication.passwordInput.required');

export function signInErrors({ email, password }: SignInValues): FieldErrors<SignInValues> {
  return { email: emailError(email), password: missingPassword(password) };
}

export function signUpErrors({ email, password, termsAndConditions }: SignUpValues): FieldErrors<SignUpValues> {
  return {
    email: emailError(email),
    password:
      missingPassword(password) ??
      (isGoodPassword(password, email) ? undefined : mergedTranslator.t('authentication.passwordInput.error')),
    termsAndConditions: termsAndConditions ? undefined : mergedTranslator.t('termsAndConditions.errorText'),
  };
}
