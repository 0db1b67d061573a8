import { createAsyncThunk } from '@reduxjs/toolkit';

import { BasketPaymentTypes } from '@/constants/payments';
import { addPaymentInstrument, removePaymentInstrument } from '@/services/checkout/orders';
import { checkBalance } from '@/services/giftCards/balance';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { logged } from '@/services/logged';

import type { AppDispatch, AppThunk, RootState } from '..';
import { change, take } from '../cart/changes';
import { readBasket } from '../cart/reading';
import { orToast, succeeds } from '../requests';
import { selectAppliedGiftCards } from './selectors';

/** What has come of the gift card that was entered last. */
export type GiftCardCheck =
  { state: 'none' | 'applied' | 'refused' | 'duplicate' } | { state: 'balance'; /** In dollars. */ balance: number };

interface GiftCard {
  /** 19 digits. */
  cardNumber: string;
  /** 4 digits. */
  pin: string;
}

type Access = { state: RootState; dispatch: AppDispatch };

export const fetchGiftCardBalance = createAsyncThunk<number, GiftCard, Access>(
  'checkout/fetchGiftCardBalance',
  // The card may well be good: the toast says that it couldn't be asked.
  ({ cardNumber, pin }, { dispatch }) =>
    orToast(dispatch, 'GiftCardActions', 'checkGiftCardBalance', () => checkBalance(cardNumber, pin)),
);

/** Pays with a gift card as much as it is worth. What is left to pay follows from the basket. */
export const applyGiftCardBalance = createAsyncThunk<'applied' | 'duplicate', GiftCard, Access>(
  'checkout/applyGiftCardBalance',
  async ({ cardNumber, pin }, { dispatch, getState }) => {
    const store = { dispatch, getState };
    const isApplied = () =>
      selectAppliedGiftCards(getState()).some(({ c_giftCardNumber }) => c_giftCardNumber === cardNumber);
    if (isApplied()) return 'duplicate';
    await logged('CheckoutSlice', 'Error while applying giftcard', () =>
      underActivityIndicator(() =>
        change(store, async () => {
          const { basket_id } = getState().cartNew.basket;
          await take(store, () =>
            addPaymentInstrument(basket_id, {
              gift_certificate_code: cardNumber,
              c_sxPin: pin,
              payment_method_id: BasketPaymentTypes.GiftCard,
            }),
          );
          // The bag may have been read meanwhile, as it was before.
          if (!isApplied()) await readBasket(store);
        }),
      ),
    );
    return 'applied';
  },
);

/** The customer leaves the payment step: gift cards pay there, and the bag shows its total without them. */
export const removeGiftCards = (): AppThunk => (dispatch, getState) => {
  for (const { payment_instrument_id } of selectAppliedGiftCards(getState())) {
    void dispatch(removeGiftCard(payment_instrument_id));
  }
};

/** Takes a gift card off the basket, by the id of its payment. It never fails: the basket shows what is left. */
export const removeGiftCard =
  (paymentInstrumentId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const remove = () =>
      change(store, async () => {
        await removePaymentInstrument(getState().cartNew.basket.basket_id, paymentInstrumentId);
        await readBasket(store);
      });
    await succeeds(logged('CheckoutSlice', 'Error while removing giftcard', () => underActivityIndicator(remove)));
  };
