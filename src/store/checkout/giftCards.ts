import { createAsyncThunk } from '@reduxjs/toolkit';

import { BasketPaymentTypes } from '@/constants/payments';
import type { Basket, PaymentInstrument } from '@/domain/basket';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { addPaymentInstrument, removePaymentInstrument } from '@/services/checkout/orders';
import { checkBalance } from '@/services/giftCards/balance';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';

import type { AppDispatch, AppThunk, RootState } from '..';
import { bagOf, change, take } from '../cart/changes';
import type { StoreAccess } from '../cart/operation';
import { readBasket } from '../cart/reading';
import { productsContent } from '../cart/rows';
import { sameCustomer } from '../profile/customerOf';
import { isNewestRequest, orToast } from '../requests';
import { addToastI18n } from '../toasts';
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

// Number and PIN are as good as money. Actions can be logged, so they carry a function that knows both.

export const balanceCheck = createAsyncThunk<number, () => Promise<number>, Access>(
  'checkout/fetchGiftCardBalance',
  // A failed request says nothing about the card: the toast tells that it couldn't be checked.
  (check, { dispatch, getState }) =>
    orToast(dispatch, 'GiftCardActions', 'checkGiftCardBalance', check, sameCustomer(getState)),
);

export const fetchGiftCardBalance = ({ cardNumber, pin }: GiftCard) =>
  balanceCheck(() => checkBalance(cardNumber, pin));

const isOnBag = ({ getState }: StoreAccess, cardNumber: string | undefined): boolean =>
  selectAppliedGiftCards(getState()).some(({ c_giftCardNumber }) => c_giftCardNumber === cardNumber);

async function putOnBag(store: StoreAccess, basketId: string, { cardNumber, pin }: Partial<GiftCard>): Promise<void> {
  const instrument = {
    gift_certificate_code: cardNumber,
    c_sxPin: pin,
    payment_method_id: BasketPaymentTypes.GiftCard,
  };
  try {
    await take(store, () => addPaymentInstrument(basketId, instrument));
  } catch (failure) {
    // Only the answer may have got lost, or that of an earlier try: the shop refuses a card that pays already.
    await succeeds(readBasket(store));
    if (!isOnBag(store, cardNumber)) throw failure;
  }
}

/** Pays with a gift card as much as it is worth. What is left to pay follows from the basket. */
export async function payWithGiftCard(store: StoreAccess, card: GiftCard): Promise<'applied' | 'duplicate'> {
  const isApplied = () => isOnBag(store, card.cardNumber);
  if (isApplied()) return 'duplicate';
  await underActivityIndicator(() =>
    change(store, async () => {
      const { basket_id } = await bagOf(store);
      await putOnBag(store, basket_id, card);
      // The answer may have been dropped for that of a reading that was sent later but doesn't show the card yet.
      if (!isApplied()) await readBasket(store);
    }),
  );
  return 'applied';
}

type Application = ReturnType<typeof payWithGiftCard>;

export const giftCardApplication = createAsyncThunk<
  Awaited<Application>,
  (store: StoreAccess) => Application,
  Access & { rejectValue: 'refused' }
>('checkout/applyGiftCardBalance', async (apply, { dispatch, getState, requestId, rejectWithValue }) => {
  try {
    return await logged('CheckoutSlice', 'Error while applying giftcard', () => apply({ dispatch, getState }));
  } catch (error) {
    if (isRefusal(error)) return rejectWithValue('refused');
    // Nothing is known of the card itself.
    if (isNewestRequest(getState().checkoutSlice, requestId)) {
      dispatch(addToastI18n('GiftCardActions', 'applyGiftCard', error));
    }
    throw error;
  }
});

export const applyGiftCardBalance = (card: GiftCard) => giftCardApplication((store) => payWithGiftCard(store, card));

/** Numbers of the gift cards that unpaid orders have given back since the app was started. */
const givenBack = new Set<PaymentInstrument['c_giftCardNumber']>();

/**
 * The basket of a cancelled order comes back without gift cards. Nobody wants to type 19 digits and a PIN again. `basket`
 * is the one that was read since: the store may still show that of the order.
 */
export async function restoreGiftCards(
  store: StoreAccess,
  giftCards: readonly PaymentInstrument[],
  basket: Basket,
): Promise<void> {
  const { basket_id } = basket;
  for (const { c_giftCardNumber, c_sxPin } of giftCards) {
    givenBack.add(c_giftCardNumber);
    if (getGiftCardsOnBasket(basket).some((card) => card.c_giftCardNumber === c_giftCardNumber)) continue;
    await putOnBag(store, basket_id, { cardNumber: c_giftCardNumber, pin: c_sxPin });
  }
}

/** Gift cards can't pay for a new one, which may have come into the bag after them. */
export const selectAreGiftCardsRefused = (state: RootState): boolean =>
  selectAppliedGiftCards(state).length > 0 && productsContent(state).some(({ isGiftCard }) => isGiftCard);

/** Takes a gift card off the basket, by the id of its payment. */
export const takeGiftCardOff = (store: StoreAccess, paymentInstrumentId: string): Promise<void> =>
  underActivityIndicator(() =>
    change(store, async () => {
      const { basket_id } = await bagOf(store);
      // Also without an answer the card may be off.
      await removePaymentInstrument(basket_id, paymentInstrumentId).finally(() => readBasket(store));
    }),
  );

/** The customer leaves the payment step: gift cards pay there, and the bag shows its total without them. */
export const removeGiftCards =
  (isUnwanted: (card: PaymentInstrument) => boolean = () => true): AppThunk =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    for (const { payment_instrument_id: id } of selectAppliedGiftCards(getState()).filter(isUnwanted)) {
      void succeeds(logged('CheckoutSlice', 'Error while removing giftcard', () => takeGiftCardOff(store, id)));
    }
  };

/** Takes off those of an earlier checkout. What an unpaid order has given back waits for the next try. */
export const removeOldGiftCards = (): AppThunk =>
  removeGiftCards(({ c_giftCardNumber }) => !givenBack.has(c_giftCardNumber));

/** For a press on its cross. Never rejects; the customer is told when the card is still there. */
export const removeGiftCard =
  (paymentInstrumentId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isOn = () =>
      selectAppliedGiftCards(getState()).some(({ payment_instrument_id: id }) => id === paymentInstrumentId);
    const remove = () => takeGiftCardOff({ dispatch, getState }, paymentInstrumentId);
    await succeeds(orToast(dispatch, 'GiftCardActions', 'removeGiftCard', remove, isOn));
  };
