import { brandOf } from '@/platform/payment/cardRules';
import type { EncryptedCard } from '@/platform/payment/paymentTypes';
import { encryptTypedCard } from '@/services/checkout/cardEncryption';
import { getCreditCardType } from '@/utilities/cardNumbers';

import type { AppThunk } from '..';
import { addToastI18n, ToastReset } from '../toasts';
import { type CardForm, resetCreditCardForm } from '.';
import { addNewCreditCard } from './paymentInstruments';

/** What a customer types on the page of a new card. It stays there: no action and no slot may hold it. */
export interface CardEntry {
  userName: string;
  cardNumber: string;
  /** Two digits. */
  month: string;
  /** Four digits. */
  year: string;
}

/** Never rejects; nothing when the card can't be encrypted, which a toast tells, or the customer has left. */
export const encryptCardEntry =
  ({ userName, cardNumber, month, year }: CardEntry): AppThunk<Promise<CardForm | undefined>> =>
  async (dispatch, getState) => {
    dispatch(ToastReset());
    const { customerID } = getState().userProfile;
    const number = cardNumber.replace(/\D/g, '');
    let encrypted: EncryptedCard | undefined;
    try {
      encrypted = await encryptTypedCard({ number, expiryMonth: month, expiryYear: year });
    } catch (error) {
      dispatch(addToastI18n('UserProfile', 'addCreditCards/NoAnswer', error));
      return undefined;
    }
    if (getState().userProfile.customerID !== customerID) return undefined;
    if (!encrypted) {
      dispatch(addToastI18n('UserProfile', 'addCreditCards', { card: 'not encrypted' }));
      return undefined;
    }
    return {
      userName,
      vendor: getCreditCardType(number),
      lastDigits: number.slice(-4),
      month,
      year,
      data: { paymentMethod: { type: 'scheme', brand: brandOf(number), holderName: userName, ...encrypted } },
    };
  };

/** Adds the card that waits in the store to the account. Never rejects; false, and a toast, when that fails. */
export const saveCreditCardForm = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { creditCardForm } = getState().userProfile;
  if (!creditCardForm) return false;
  dispatch(ToastReset());
  const isSaved = await dispatch(addNewCreditCard(creditCardForm.data));
  // Another card may have been typed meanwhile.
  if (isSaved && getState().userProfile.creditCardForm === creditCardForm) dispatch(resetCreditCardForm());
  return isSaved;
};
