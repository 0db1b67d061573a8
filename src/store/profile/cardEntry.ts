import { brandOf } from '@/platform/payment/cardRules';
import type { EncryptedCard } from '@/platform/payment/paymentTypes';
import { encryptTypedCard } from '@/services/checkout/cardEncryption';
import { getCreditCardType } from '@/utilities/cardNumbers';

import type { AppThunk } from '..';
import { addToastI18n, ToastReset } from '../toasts';
import { type CardForm, resetCreditCardForm } from '.';
import { addNewCreditCard } from './paymentInstruments';

/** Data of a new card, as the customer has typed it. Never put it into an action or the store. */
export interface CardEntry {
  userName: string;
  cardNumber: string;
  /** Two digits. */
  month: string;
  /** Four digits. */
  year: string;
}

/**
 * Encrypts the typed card. Never rejects. Shows a toast and resolves with undefined if the encryption fails. Also
 * resolves with undefined if the customer has signed out during the encryption.
 */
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

/**
 * Saves the card in `creditCardForm` to the customer's account. Never rejects; shows a toast and resolves with false on
 * failure.
 */
export const saveCreditCardForm = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  const { creditCardForm } = getState().userProfile;
  if (!creditCardForm) return false;
  dispatch(ToastReset());
  const isSaved = await dispatch(addNewCreditCard(creditCardForm.data));
  // Keep the form if the customer has typed another card during the request.
  if (isSaved && getState().userProfile.creditCardForm === creditCardForm) dispatch(resetCreditCardForm());
  return isSaved;
};
