import { ACTIONS } from '@/constants/actions';

import { makeActionCreator } from './actionCreator';
import { createOlderReducer } from './cases';

interface CardFields {
  cardNumber: string;
  monthYear: string;
  cvv: string;
}

interface CreditCardFormState {
  /** Card number and security code are masked: only the last four digits of the card number are readable. */
  form: CardFields;
  cardVendor: string;
  errorMessage: string;
  errorStatus: boolean;
  saveCreditCardDetails: boolean;
  addressIsRequired: boolean;
  creditCardScanned: boolean;
  creditCardLocked: boolean;
}

const emptyForm: CardFields = { cardNumber: '', monthYear: '', cvv: '' };
const noError = { errorMessage: '', errorStatus: false };

const initialState: CreditCardFormState = {
  form: emptyForm,
  cardVendor: 'Generic',
  ...noError,
  saveCreditCardDetails: true,
  addressIsRequired: false,
  creditCardScanned: false,
  creditCardLocked: false,
};

export const SingleFieldCreditCardFormReducer = createOlderReducer(initialState, {
  [ACTIONS.UPDATE_CREDIT_CARD_FORM]: (state, { field, text }) => ({ ...state, form: { ...state.form, [field]: text } }),
  [ACTIONS.CLEAR_CREDIT_CARD_FORM]: (state) => ({ ...state, form: emptyForm, ...noError }),
  [ACTIONS.CLEAR_CREDIT_CARD_NUMBER_EXPIRATION_DATE]: (state) => ({
    ...state,
    form: { ...emptyForm, cvv: state.form.cvv },
    ...noError,
  }),
  [ACTIONS.SET_CREDIT_CARD_FORM_ERROR]: (state, { errorMessage }) => ({ ...state, errorMessage, errorStatus: true }),
  [ACTIONS.CLEAR_CREDIT_CARD_FORM_ERROR]: (state) => ({ ...state, ...noError }),
  [ACTIONS.SET_SAVE_CREDIT_CARD_DETAILS]: (state) => ({ ...state, saveCreditCardDetails: true }),
  [ACTIONS.UNSET_SAVE_CREDIT_CARD_DETAILS]: (state) => ({ ...state, saveCreditCardDetails: false }),
  [ACTIONS.UPDATE_CREDIT_CARD_VENDOR]: (state, { vendor }) => ({ ...state, cardVendor: vendor }),
  [ACTIONS.ADDRESS_IS_REQUIRED]: (state) => ({ ...state, addressIsRequired: true }),
  [ACTIONS.ADDRESS_IS_NOT_REQUIRED]: (state) => ({ ...state, addressIsRequired: false }),
  [ACTIONS.SET_CREDIT_CARD_SCANNED]: (state) => ({ ...state, creditCardScanned: true }),
  [ACTIONS.UNSET_CREDIT_CARD_SCANNED]: (state) => ({ ...state, creditCardScanned: false }),
});

/**
 * Shows the last four digits only if the number is complete. Otherwise, the actions dispatched during typing would
 * together reveal the whole number.
 */
function maskNumber(text: string): string {
  const isWhole = text.replace(/\D/g, '').length >= 15;
  return text.replace(isWhole ? /\d(?=(?:\D*\d){4})/g : /\d/g, '*');
}

const masks: Partial<Record<string, (text: string) => string>> = {
  cardNumber: maskNumber,
  cvv: (text) => text.replace(/./g, '*'),
};

const updateForm = makeActionCreator<[field: keyof CardFields, text: string]>(
  ACTIONS.UPDATE_CREDIT_CARD_FORM,
  'field',
  'text',
);

/** Masks the text before creating the action, because actions can be logged. */
export const updateCreditCardForm = (field: keyof CardFields, text: string) =>
  updateForm(field, masks[field]?.(text) ?? text);

export const clearCreditCardForm = makeActionCreator(ACTIONS.CLEAR_CREDIT_CARD_FORM);
export const clearCreditCardNumberAndExpirationDate = makeActionCreator(
  ACTIONS.CLEAR_CREDIT_CARD_NUMBER_EXPIRATION_DATE,
);
export const setCreditCardFormError = makeActionCreator<[errorMessage: string, errorSource?: string]>(
  ACTIONS.SET_CREDIT_CARD_FORM_ERROR,
  'errorMessage',
  'errorSource',
);
export const clearCreditCardFormError = makeActionCreator(ACTIONS.CLEAR_CREDIT_CARD_FORM_ERROR);
export const setSaveCreditCardDetails = makeActionCreator(ACTIONS.SET_SAVE_CREDIT_CARD_DETAILS);
export const unsetSaveCreditCardDetails = makeActionCreator(ACTIONS.UNSET_SAVE_CREDIT_CARD_DETAILS);
export const updateCreditCardVendor = makeActionCreator<[vendor: string]>(ACTIONS.UPDATE_CREDIT_CARD_VENDOR, 'vendor');
export const setAddressIsRequired = makeActionCreator<[addressIsRequired?: boolean]>(
  ACTIONS.ADDRESS_IS_REQUIRED,
  'addressIsRequired',
);
export const setAddressIsNotRequired = makeActionCreator<[addressIsNotRequired?: boolean]>(
  ACTIONS.ADDRESS_IS_NOT_REQUIRED,
  'addressIsNotRequired',
);
export const setCreditCardScanned = makeActionCreator(ACTIONS.SET_CREDIT_CARD_SCANNED);
export const unsetCreditCardScanned = makeActionCreator(ACTIONS.UNSET_CREDIT_CARD_SCANNED);
