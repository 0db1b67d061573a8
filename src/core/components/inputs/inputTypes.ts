import type { KeyboardTypeOptions } from 'react-native';

export { COMPONENT_TYPES as INPUT_TYPES } from '@/constants/forms';

export const KEYBOARD_TYPES = {
  DEFAULT: 'default',
  EMAIL_ADDRESS: 'email-address',
  NUMBER_PAD: 'number-pad',
  DECIMAL_PAD: 'decimal-pad',
  NUMERIC: 'numeric',
  PHONE_PAD: 'phone-pad',
  URL: 'url',
} as const satisfies Record<string, KeyboardTypeOptions>;

export const AutoCapitalizeTypes = {
  NONE: 'none',
  SENTENCES: 'sentences',
  WORDS: 'words',
  CHARACTERS: 'characters',
} as const;

/** Field names of the sign-in and sign-up forms. */
export const InputsName = {
  EMAIL: 'email',
  PASSWORD: 'password',
  PHONE: 'phone',
  TERMS_AND_CONDITIONS: 'termsAndConditions',
  SMS_SUBSCRIPTION: 'smsSubscription',
} as const;
