import { ACTIONS } from '@/constants/actions';
import { CARDNUMBER_LENGTH } from '@/constants/payments';

import type { GiftCardsState } from '../giftCards';
import { type GiftCardTexts, noTexts, onePhysicalCard } from '../giftCards/forms';
import { makeActionCreator } from './actionCreator';
import type { Cases } from './cases';

/** A gift card that is applied to the bag. */
export interface AppliedCard {
  cardNumber?: string;
  /** Id of the payment instrument, needed to remove the gift card. */
  id: string;
  /** In dollars. */
  amountApplied: number;
}

/** Form for paying with a gift card. Never store the number or the PIN here unmasked: they are all you need to pay. */
interface TypedGiftCard {
  giftCardNumber: string;
  pin: string;
}

/** The older fields of the slice `giftCards`. The slice also contains the forms for buying gift cards. */
export interface OlderGiftCards {
  isFetching: boolean;
  didInvalidate: boolean;
  giftCards: AppliedCard[];
  showBalance: boolean;
  balance: unknown;
  isFormVisible: boolean;
  tempCardBlock: TypedGiftCard;
}

const nothingTyped: TypedGiftCard = { giftCardNumber: '', pin: '' };

export const olderGiftCards: OlderGiftCards = {
  isFetching: false,
  didInvalidate: false,
  giftCards: [],
  showBalance: false,
  balance: null,
  isFormVisible: true,
  tempCardBlock: nothingTyped,
};

export const giftCardCases: Cases<GiftCardsState> = {
  [ACTIONS.REQUEST_GIFT_CARD_LIST]: (state) => ({ ...state, isFetching: true, didInvalidate: false }),
  [ACTIONS.RECEIVE_GIFT_CARD_LIST]: (state, { giftCards = [] }) => ({
    ...state,
    ...olderGiftCards,
    giftCards,
    isFormVisible: giftCards.length === 0,
  }),
  [ACTIONS.UPDATE_PHYSICAL_CARD_FIELD]: (state, { field, text }) => ({
    ...state,
    physicalCard: { ...state.physicalCard, [field]: text },
  }),
  [ACTIONS.UPDATE_E_CARD_FIELD]: (state, { field, text }) => ({ ...state, eCard: { ...state.eCard, [field]: text } }),
  [ACTIONS.RESET_PHYSICAL_CARD_FIELD]: (state) => ({ ...state, physicalCard: onePhysicalCard }),
  [ACTIONS.RESET_E_CARD_FIELD]: (state) => ({ ...state, eCard: { ...state.eCard, ...noTexts } }),
  [ACTIONS.SET_GIFT_CARD_ADDED]: (state) => ({ ...state, giftCardAdded: true }),
  [ACTIONS.SET_GIFT_CARD_NOT_ADDED]: (state) => ({ ...state, giftCardAdded: false }),
  [ACTIONS.SHOW_GIFT_CARD_BALANCE]: (state, { balance }) => ({ ...state, showBalance: true, balance }),
  [ACTIONS.HIDE_GIFT_CARD_BALANCE]: (state) => ({ ...state, showBalance: false, balance: null }),
  [ACTIONS.UPDATE_GIFT_CARD_FIELD]: (state, { field, text }) => ({
    ...state,
    tempCardBlock: { ...state.tempCardBlock, [field]: text },
  }),
  [ACTIONS.SHOW_GIFT_CARD_FORM]: (state) => ({ ...state, isFormVisible: true }),
  [ACTIONS.HIDE_GIFT_CARD_FORM]: (state) => ({ ...state, isFormVisible: false }),
  [ACTIONS.APPLYING_GIFT_CARD]: (state) => ({ ...state, isFetching: true }),
  [ACTIONS.REMOVING_GIFT_CARD]: (state) => ({ ...state, isFetching: true }),
  [ACTIONS.RECIEVED_GIFT_CARD_RESPONSE]: (state) => ({ ...state, isFetching: false }),
};

export const receiveGiftCards = makeActionCreator<[giftCards?: AppliedCard[]]>(
  ACTIONS.RECEIVE_GIFT_CARD_LIST,
  'giftCards',
);
export const updatePhysicalCardField = makeActionCreator<[field: 'amount' | 'quantity', text: number]>(
  ACTIONS.UPDATE_PHYSICAL_CARD_FIELD,
  'field',
  'text',
);
export const updateECardField = makeActionCreator<[field: keyof GiftCardTexts | 'amount', text: string | number]>(
  ACTIONS.UPDATE_E_CARD_FIELD,
  'field',
  'text',
);
export const resetPhysicalCardField = makeActionCreator(ACTIONS.RESET_PHYSICAL_CARD_FIELD);
export const resetECardField = makeActionCreator(ACTIONS.RESET_E_CARD_FIELD);
export const setGiftCardAdded = makeActionCreator(ACTIONS.SET_GIFT_CARD_ADDED);
export const setGiftCardNotAdded = makeActionCreator(ACTIONS.SET_GIFT_CARD_NOT_ADDED);
export const showGiftCardBalance = makeActionCreator<[balance: unknown]>(ACTIONS.SHOW_GIFT_CARD_BALANCE, 'balance');
export const hideGiftCardBalance = makeActionCreator(ACTIONS.HIDE_GIFT_CARD_BALANCE);
export const showGiftCardForm = makeActionCreator(ACTIONS.SHOW_GIFT_CARD_FORM);
export const hideGiftCardForm = makeActionCreator(ACTIONS.HIDE_GIFT_CARD_FORM);
export const applyingGiftCard = makeActionCreator(ACTIONS.APPLYING_GIFT_CARD);
export const removingGiftCard = makeActionCreator(ACTIONS.REMOVING_GIFT_CARD);
export const recievedGiftCardResponse = makeActionCreator(ACTIONS.RECIEVED_GIFT_CARD_RESPONSE);

const updateMaskedField = makeActionCreator<[field: keyof TypedGiftCard, text: string]>(
  ACTIONS.UPDATE_GIFT_CARD_FIELD,
  'field',
  'text',
);

/**
 * Stores a masked value. The last four digits of the card number are visible only when the number is complete:
 * otherwise, the actions dispatched during typing would together reveal the whole number.
 */
export function updateGiftCardField(field: keyof TypedGiftCard, text: string) {
  const isWholeNumber = field === 'giftCardNumber' && text.length >= CARDNUMBER_LENGTH;
  const shown = isWholeNumber ? text.slice(-4) : '';
  return updateMaskedField(field, shown.padStart(text.length, '•'));
}
