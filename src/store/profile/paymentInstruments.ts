import { createAsyncThunk, createSelector } from '@reduxjs/toolkit';

import type { SavedPaymentInstrument } from '@/domain/customer';
import type { PaymentData } from '@/domain/order';
import { isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';
import { addCreditCard, getCreditCards, removeCreditCards } from '@/services/profile/paymentInstruments';

import type { AppThunk, RootState } from '..';
import { orToast } from '../requests';
import { addToastI18n } from '../toasts';
import { customerOf, sameCustomer } from './customerOf';

/** Reads the saved cards and the ways to pay; after each change they are read again. */
export const fetchCreditCards = createAsyncThunk<SavedPaymentInstrument[], void, { state: RootState }>(
  'UserProfile/fetchCreditCards',
  (_, { getState }) =>
    logged('UserProfile.fetchCreditCards', 'Error fetching credit cards from the server', () =>
      getCreditCards(customerOf(getState())),
    ),
);

/** The customer's cards, without the last instrument, which is none. */
export const savedCardsDetails = createSelector(
  ({ userProfile }: Pick<RootState, 'userProfile'>) => userProfile.paymentInstruments,
  (instruments) => instruments.slice(0, -1),
);

/** Reads the cards for a page that shows them. Never rejects; false when they could not be read. */
export const fetchPaymentCardDetails = (): AppThunk<Promise<boolean>> => (dispatch, getState) => {
  const read = () => dispatch(fetchCreditCards()).unwrap();
  return succeeds(orToast(dispatch, 'UserProfile', 'fetchCreditCards', read, sameCustomer(getState)));
};

/** Reads the cards and tells whether there is one more. The list holds an entry even without cards. */
const findNewCard =
  (before: readonly SavedPaymentInstrument[]): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const answer = await dispatch(fetchCreditCards());
    return fetchCreditCards.fulfilled.match(answer) && before.length > 0 && answer.payload.length > before.length;
  };

// No createAsyncThunk: its actions would carry the card's data.
/** Adds a card to the account. Never rejects; false when the shop hasn't taken it. */
export const addNewCreditCard =
  (data: PaymentData): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const before = getState().userProfile.paymentInstruments;
    const isHere = sameCustomer(getState);
    try {
      await addCreditCard(customerOf(getState()), data);
    } catch (error) {
      const isRefused = isRefusal(error);
      // Only the answer may have got lost: a second try would store the card twice.
      if (!isRefused && (await dispatch(findNewCard(before)))) return true;
      if (isHere())
        dispatch(addToastI18n('UserProfile', isRefused ? 'addCreditCards' : 'addCreditCards/NoAnswer', error));
      return false;
    }
    void dispatch(fetchPaymentCardDetails());
    return true;
  };

/** Never rejects: a card that could not be removed stays in the list. */
export const removeCreditCard =
  (instrumentId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const remove = async () => {
      try {
        await removeCreditCards(customerOf(getState()), instrumentId);
      } catch (error) {
        // Another device may have removed it, or an earlier press whose answer got lost.
        const cards = await dispatch(fetchCreditCards()).unwrap();
        if (cards.some(({ payment_instrument_id }) => payment_instrument_id === instrumentId)) throw error;
      }
    };
    const isRemoved = await succeeds(
      orToast(dispatch, 'UserProfile', 'removeCreditCard', remove, sameCustomer(getState)),
    );
    if (isRemoved) await dispatch(fetchPaymentCardDetails());
  };
