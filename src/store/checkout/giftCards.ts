import { createAsyncThunk } from '@reduxjs/toolkit';

import { BasketPaymentTypes } from '@/constants/payments';
import type { Basket, PaymentInstrument } from '@/domain/basket';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { addPaymentInstrument, removePaymentInstrument } from '@/services/checkout/orders';
import { checkBalance } from '@/services/giftCards/balance';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';

import type { AppThunk, RootState, ThunkTypes } from '..';
import { change, getOrLoadBag, take } from '../cart/changes';
import type { StoreAccess } from '../cart/operation';
import { readBasket } from '../cart/reading';
import { productsContent } from '../cart/rows';
import { sameCustomer } from '../profile/currentCustomer';
import { isNewestRequest, withErrorToast } from '../requests';
import { addToastI18n } from '../toasts';
import { selectAppliedGiftCards } from './selectors';

/** Result for the gift card that was entered last. */
export type GiftCardCheck =
  { state: 'none' | 'applied' | 'refused' | 'duplicate' } | { state: 'balance'; /** In dollars. */ balance: number };

interface GiftCard {
  /** 19 digits. */
  cardNumber: string;
  /** 4 digits. */
  pin: string;
}

// Don't put a gift card's number and PIN into actions: actions may be logged, and anyone who has both values can spend
// the balance. Pass a function that contains the values instead.

export const balanceCheck = createAsyncThunk<number, () => Promise<number>, ThunkTypes>(
  'checkout/fetchGiftCardBalance',
  // A failed request doesn't mean that the card is invalid. The toast only reports that the check failed.
  (check, { dispatch, getState }) =>
    withErrorToast(dispatch, 'GiftCardActions', 'checkGiftCardBalance', check, sameCustomer(getState)),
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
    // The card may be on the basket although this request failed. Either the response was lost, or an earlier request
    // had already added the card: the shop refuses to add it twice.
    await succeeds(readBasket(store));
    if (!isOnBag(store, cardNumber)) throw failure;
  }
}

/** Applies a gift card to the basket, up to the card's balance. `selectOrderTotal` returns the amount left to pay. */
export async function payWithGiftCard(store: StoreAccess, card: GiftCard): Promise<'applied' | 'duplicate'> {
  const isApplied = () => isOnBag(store, card.cardNumber);
  if (isApplied()) return 'duplicate';
  await underActivityIndicator(() =>
    change(store, async () => {
      const { basket_id } = await getOrLoadBag(store);
      await putOnBag(store, basket_id, card);
      // If the bag was read during this request, the store has ignored the response with the gift card. Read the bag
      // again in this case.
      if (!isApplied()) await readBasket(store);
    }),
  );
  return 'applied';
}

type Application = ReturnType<typeof payWithGiftCard>;

export const giftCardApplication = createAsyncThunk<
  Awaited<Application>,
  (store: StoreAccess) => Application,
  ThunkTypes & { rejectValue: 'refused' }
>('checkout/applyGiftCardBalance', async (apply, { dispatch, getState, requestId, rejectWithValue }) => {
  try {
    return await logged('CheckoutSlice', 'Error while applying giftcard', () => apply({ dispatch, getState }));
  } catch (error) {
    if (isRefusal(error)) return rejectWithValue('refused');
    // Show a general error: the shop hasn't refused the card, so it may be valid.
    if (isNewestRequest(getState().checkoutSlice, requestId)) {
      dispatch(addToastI18n('GiftCardActions', 'applyGiftCard', error));
    }
    throw error;
  }
});

export const applyGiftCardBalance = (card: GiftCard) => giftCardApplication((store) => payWithGiftCard(store, card));

/** Numbers of the gift cards that were restored from unpaid orders since the app's launch. */
const givenBack = new Set<PaymentInstrument['c_giftCardNumber']>();

/**
 * Applies the gift cards of a cancelled order again: neither a restored nor a new basket contains them. Pass a basket
 * that was read after the cancellation, since the basket in the Redux store may be outdated. Skips cards that can't be
 * applied: the customer may have spent them since.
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
    const restore = () => putOnBag(store, basket_id, { cardNumber: c_giftCardNumber, pin: c_sxPin });
    await succeeds(logged('CheckoutSlice', 'Error while applying giftcard', restore));
  }
}

/**
 * True if gift cards are applied although the customer is buying a gift card. Gift cards can't pay for other gift
 * cards.
 */
export const selectAreGiftCardsRefused = (state: RootState): boolean =>
  selectAppliedGiftCards(state).length > 0 && productsContent(state).some(({ isGiftCard }) => isGiftCard);

/** Removes a gift card from the basket, by the id of its payment. */
export const removeGiftCardFromBag = (store: StoreAccess, paymentInstrumentId: string): Promise<void> =>
  underActivityIndicator(() =>
    change(store, async () => {
      const { basket_id } = await getOrLoadBag(store);
      // Read the bag after a failure, too: the card may have been removed although the response was lost.
      await removePaymentInstrument(basket_id, paymentInstrumentId).finally(() => readBasket(store));
    }),
  );

/**
 * Removes gift cards from the basket. Call this function when the customer goes back from the payment step, because the
 * bag and the earlier steps show the full total.
 */
export const removeGiftCards =
  (isUnwanted: (card: PaymentInstrument) => boolean = () => true): AppThunk =>
  (dispatch, getState) => {
    const store = { dispatch, getState };
    for (const { payment_instrument_id: id } of selectAppliedGiftCards(getState()).filter(isUnwanted)) {
      void succeeds(logged('CheckoutSlice', 'Error while removing giftcard', () => removeGiftCardFromBag(store, id)));
    }
  };

/** Removes the gift cards of an earlier checkout, but keeps cards that were restored from an unpaid order. */
export const removeOldGiftCards = (): AppThunk =>
  removeGiftCards(({ c_giftCardNumber }) => !givenBack.has(c_giftCardNumber));

/** Removes a gift card at the customer's request. Never rejects. Shows a toast if the card couldn't be removed. */
export const removeGiftCard =
  (paymentInstrumentId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isOn = () =>
      selectAppliedGiftCards(getState()).some(({ payment_instrument_id: id }) => id === paymentInstrumentId);
    const remove = () => removeGiftCardFromBag({ dispatch, getState }, paymentInstrumentId);
    await succeeds(withErrorToast(dispatch, 'GiftCardActions', 'removeGiftCard', remove, isOn));
  };
