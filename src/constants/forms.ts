/** Topics of the contact form. The values are sent in the contact request. */
export const HELP_WITH_OPTIONS = {
  NONE: 'none',
  MODIFY_EXISTING_ORDER: 'Modify an existing order',
  ORDER_ISSUE: 'order issue',
  RETURN_INQUIRY: 'return inquiry',
  REFUND_INQUIRY: 'refund inquiry',
  TRACKING_INQUIRY: 'tracking inquiry',
  FEEDBACK: 'feedback about my experience',
  OTHER: 'other',
} as const;

/** Types of fields in a form's field list. */
export const INPUT_TYPES = {
  TEXT_INPUT: 'TEXT_INPUT',
  DATE_PICKER_INPUT: 'DATE_PICKER_INPUT',
  SELECT_OPTIONS: 'SELECT_OPTIONS',
} as const;

export const KEYBOARD_TYPES = {
  DEFAULT: 'default',
  EMAIL_ADDRESS: 'email-address',
  NUMBER_PAD: 'number-pad',
  DECIMAL_PAD: 'decimal-pad',
  NUMERIC: 'numeric',
  PHONE_PAD: 'phone-pad',
  URL: 'url',
} as const;

export const AutoCapitalizeTypes = {
  NONE: 'none',
  SENTENCES: 'sentences',
  WORDS: 'words',
  CHARACTERS: 'characters',
} as const;

/** Fields of the sign-in and sign-up forms. */
export const InputsName = {
  EMAIL: 'email',
  PASSWORD: 'password',
  PHONE: 'phone',
  TERMS_AND_CONDITIONS: 'termsAndConditions',
  SMS_SUBSCRIPTION: 'smsSubscription',
} as const;
