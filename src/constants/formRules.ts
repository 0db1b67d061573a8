import { mergedTranslator } from '@/localisation';

import { INPUT_TYPES } from './forms';

// Unused validation rules of older forms. Current forms use `utilities/fieldRules.ts`.

const cardPrefixes = {
  isVisaRegex: /^4[0-9]/,
  isAmexRegex: /^3[47]/,
  isMasterCardRegex: /^5[0-5]/,
  isMasterDebit: /^67/,
  isDiscoverRegex: /^6(?:011|5)/,
};

const postalCodesAndPhones = {
  isValidPostalCode: /^[A-Za-z]\d[A-Za-z][ ]?\d[A-Za-z]\d$/,
  isValidZipCode: /^\d{5}(?:-\d{4})?$/,
  isValidPhoneNumber: /^\([0-9]{3}\)[0-9]{3}-[0-9]{4}$/,
};

export const FORMS = {
  ...cardPrefixes,
  ...postalCodesAndPhones,
  isValidEmail: /^\w+(?:[.-]\w+)*@\w+(?:[.-]\w+)*\.\w{2,4}$/,
  isValidPassword: /^(?=.*?[A-Z])(?=.*?[a-z])(?=.*?[0-9])(?=.*?[!@#$%^~&*()_+\-=[\]{};':"\\|,.<>/?]).{8,}$/,
  SENDER_TO: '',
  AMEX: 'Amex',
  VISA: 'Visa',
  VISA_ELECTRON: 'Visa electron',
  VISA_DEBIT: 'Visa debit',
  MASTERCARD: 'Master Card',
  MASTERCARD_MAESTRO: 'International maestro',
  DISCOVER: 'Discover',
  GENERIC: 'Generic',
  EMPTY_CC: 'Empty',
  FOUR_DIGIT_CONTAINER_WIDTH: 60,
  FOUR_DIGIT_CAPTION_PADDING: 23,
  MAX_CARD_NUMBERS: 19,
  MAX_CARD_NUMBERS_AMEX: 18,
  MAX_LENGTH_CVV: 3,
  MAX_LENGTH_CVV_AMEX: 4,
  MAX_LENGTH_MONTHYEAR: 5,
} as const;

export const formConstants = {
  ...cardPrefixes,
  ...postalCodesAndPhones,
  /** Accepts names that start with two letters. */
  isValidNameBillingAddress: /^[a-z]{2,}[a-z0-9]*/i,
  // Filters: matching characters are removed while the customer types.
  validateNameCharacters: /[^\p{L}\p{M}\- '’]/gu,
  validateAddressCharacters: /[^a-zA-Z /#()'’.,\-\d\u00C0-\u017F]/g,
  validateCityCharacters: /[^a-zA-Z \-\d\u00C0-\u017F]/g,
  validatePostalCodeCharacters: /[^\w \-\u00C0-\u017F]/g,
  /** Use this with `replace` and "($1)$2-$3", which results in "(514)555-1234". */
  validatePhoneCharacters: /^\(?(\d{3})\)?(\d{3})(\d+)$/,
  keepDigitsOnly: /\D+/g,
  isPasswordValidRegex: /(?=.{6,})(?=.*\d)(?=.*[a-z])(?=.*[A-Z])(?=.*[!@#$%^&*()_+\-=[\]{};':"\\|,.<>/?^~`])(?!.*\s)/m,
  MAX_CHARACTERS: 44,
  LONG_TEXT_MAX_CHARACTERS: 250,
  AMEX: FORMS.AMEX,
  VISA: FORMS.VISA,
  MASTERCARD: FORMS.MASTERCARD,
  DISCOVER: FORMS.DISCOVER,
} as const;

/** Input components for the fields of a form. */
export const COMPONENT_TYPES = INPUT_TYPES;

/** Fields of the older profile form. */
export const formFields = [
  { name: 'firstName', component: COMPONENT_TYPES.TEXT_INPUT },
  { name: 'lastName', component: COMPONENT_TYPES.TEXT_INPUT, placeholder: mergedTranslator.t('forms.lastName.label') },
  { name: 'phone', component: COMPONENT_TYPES.TEXT_INPUT, keyboardType: 'phone-pad' },
  { name: 'email', component: COMPONENT_TYPES.TEXT_INPUT },
  { name: 'birthday', component: COMPONENT_TYPES.DATE_PICKER_INPUT },
].map((field) => ({ ...field, label: mergedTranslator.lookup(`forms.${field.name}.label`), disabled: false }));

/** Possible results of validating a field. */
export const VALIDATION_TYPES = {
  PASSED: 'PASSED',
  REQUIRED: 'REQUIRED',
  FORMAT: 'FORMAT',
  LENGTH: 'LENGTH',
  NAME_LENGTH: 'NAME_LENGTH',
  PHONE_REQUIRED: 'PHONE_REQUIRED',
} as const;

const twoDigits = (first: number, last: number): Record<number, string> =>
  Object.fromEntries(
    Array.from({ length: last - first + 1 }, (_, index) => [
      first + index,
      String((first + index) % 100).padStart(2, '0'),
    ]),
  );

export const CREDIT_CARD = {
  MONTH: twoDigits(1, 12),
  YEAR: twoDigits(2017, 2030),
  VENDOR: { Visa: 'Visa', 'American Express': 'Amex', MasterCard: 'Master Card', Discover: 'Discover' },
} as const;
