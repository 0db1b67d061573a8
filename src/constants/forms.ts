import { mergedTranslator } from '@/localisation';

// Tested against a value
const isVisaRegex = /^4[0-9]/;
const isAmexRegex = /^3[47]/;
const isMasterCardRegex = /^5[0-5]/;
const isMasterDebit = /^6[7]/;
const isDiscoverRegex = /^6(?:011|5)/;
const isValidPostalCode = /^[A-Za-z]\d[A-Za-z][ ]?\d[A-Za-z]\d$/;
const isValidZipCode = /^\d{5}(?:-\d{4})?$/;
const isValidPhoneNumber = /^\([0-9]{3}\)[0-9]{3}-[0-9]{4}$/;
// Runs of word characters joined by single dots or hyphens. Each character can be read in one way
// only, so that a long text without "@" is refused at once.
const isValidEmail = /^\w+(?:[.-]\w+)*@\w+(?:[.-]\w+)*\.\w{2,4}$/;

const LETTER = 'A-Za-zÀ-ÖØ-öø-ÿ';

/** Rules of the older forms. */
export const FORMS = {
  isVisaRegex,
  isAmexRegex,
  isMasterCardRegex,
  isMasterDebit,
  isDiscoverRegex,
  isValidEmail,
  isValidPassword: /^(?=.*?[A-Z])(?=.*?[a-z])(?=.*?[0-9])(?=.*?[!@#$%^~&*()_+\-=[\]{};':"\\|,.<>/?]).{8,}$/,
  isValidPostalCode,
  isValidZipCode,
  isValidPhoneNumber,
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

/** Topics of the contact form, as the contact request names them. */
const HELP_WITH_OPTIONS = {
  NONE: 'none',
  MODIFY_EXISTING_ORDER: 'Modify an existing order',
  ORDER_ISSUE: 'order issue',
  RETURN_INQUIRY: 'return inquiry',
  REFUND_INQUIRY: 'refund inquiry',
  TRACKING_INQUIRY: 'tracking inquiry',
  FEEDBACK: 'feedback about my experience',
  OTHER: 'other',
} as const;

/** Kinds of input that a generic form draws. */
export const COMPONENT_TYPES = {
  TEXT_INPUT: 'TEXT_INPUT',
  DATE_PICKER_INPUT: 'DATE_PICKER_INPUT',
  SELECT_OPTIONS: 'SELECT_OPTIONS',
} as const;

type FormField = {
  readonly name: 'firstName' | 'lastName' | 'phone' | 'email' | 'birthday';
  readonly label: string;
  readonly placeholder?: string;
  readonly component: keyof typeof COMPONENT_TYPES;
  readonly keyboardType?: 'phone-pad';
  readonly disabled: boolean;
};

/** Fields of the profile. Their texts are looked up when they are read. */
const formFields: readonly FormField[] = [
  {
    name: 'firstName',
    get label() {
      return mergedTranslator.t('forms.firstName.label');
    },
    component: COMPONENT_TYPES.TEXT_INPUT,
    disabled: false,
  },
  {
    name: 'lastName',
    get label() {
      return mergedTranslator.t('forms.lastName.label');
    },
    get placeholder() {
      return mergedTranslator.t('forms.lastName.label');
    },
    component: COMPONENT_TYPES.TEXT_INPUT,
    disabled: false,
  },
  {
    name: 'phone',
    get label() {
      return mergedTranslator.t('forms.phone.label');
    },
    keyboardType: 'phone-pad',
    component: COMPONENT_TYPES.TEXT_INPUT,
    disabled: false,
  },
  {
    name: 'email',
    get label() {
      return mergedTranslator.t('forms.email.label');
    },
    component: COMPONENT_TYPES.TEXT_INPUT,
    disabled: false,
  },
  {
    name: 'birthday',
    get label() {
      return mergedTranslator.t('forms.birthday.label');
    },
    component: COMPONENT_TYPES.DATE_PICKER_INPUT,
    disabled: false,
  },
];

/**
 * Rules of the current forms. The `validate…Characters` and `keepDigitsOnly` filters match what is to
 * be removed from a text while it is typed. They carry the global flag: use them with `replace` only,
 * `test` would remember its place between two calls.
 */
export const formConstants = {
  isValidPostalCode,
  isValidZipCode,
  isValidPhoneNumber,
  /** A name begins with two letters, an apostrophe may stand between them: Élise, O'Brien. */
  isValidNameBillingAddress: new RegExp(`^[${LETTER}]['’]?[${LETTER}]`),
  validateNameCharacters: new RegExp(`[^${LETTER}\\- '’]`, 'g'),
  /** Keeps letters, digits and the signs that occur in addresses ("12-345 St. John's Rd, #4"). */
  validateAddressCharacters: /[^a-zA-Z\d /#().,'’&°\-\u00C0-\u017F]/g,
  validateCityCharacters: /[^a-zA-Z\d \-\u00C0-\u017F]/g,
  validatePostalCodeCharacters: /[^\w \-\u00C0-\u017F]/g,
  /** With the replacement "($1)$2-$3" writes ten digits as a phone number. */
  validatePhoneCharacters: /^\(?(\d{3})\)?(\d{3})(\d+)$/,
  keepDigitsOnly: /\D+/g,
  /** Longest first or last name. */
  MAX_CHARACTERS: 44,
  LONG_TEXT_MAX_CHARACTERS: 250,
  isVisaRegex,
  isAmexRegex,
  isMasterCardRegex,
  isMasterDebit,
  isDiscoverRegex,
  /** At least 6 characters without a blank, with a digit, a small and a capital letter and a sign. */
  isPasswordValidRegex: /(?=.{6,})(?=.*\d)(?=.*[a-z])(?=.*[A-Z])(?=.*[!@#$%^&*()_+\-=[\]{};':"\\|,.<>/?~`])(?!.*\s)/m,
  AMEX: 'Amex',
  VISA: 'Visa',
  MASTERCARD: 'Master Card',
  DISCOVER: 'Discover',
  HELP_WITH_OPTIONS,
  COMPONENT_TYPES,
  formFields,
} as const;

/** Results of a field check. */
export const VALIDATION_TYPES = {
  PASSED: 'PASSED',
  REQUIRED: 'REQUIRED',
  FORMAT: 'FORMAT',
  LENGTH: 'LENGTH',
  NAME_LENGTH: 'NAME_LENGTH',
  PHONE_REQUIRED: 'PHONE_REQUIRED',
} as const;

const twoDigits = (first: number, last: number): Readonly<Record<number, string>> =>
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
