import type { PaymentInstrument } from '@/domain/basket';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { GiftCardService } from '@/services/giftCards/GiftCardService';
import { logged } from '@/services/logged';

import type { AppThunk } from '..';
import type { StoreAccess } from '../cart/operation';
import { readBasket } from '../cart/reading';
import { payWithGiftCard, removeGiftCardFromBag } from '../checkout/giftCards';
import { sameCustomer } from '../profile/currentCustomer';
import { withErrorToast } from '../requests';
import { fetchCartItems, fetchOrderSummary } from './cartActions';
import { applyingGiftCard, receiveGiftCards, recievedGiftCardResponse, removingGiftCard } from './giftCards';

// Pass typed card numbers and PINs directly to the services. Never put them into an action: actions can be logged.

export * from './giftCards';

const FAILURES = {
  getGiftCardList: 'Error getting gift cards from the server',
  applyGiftCard: 'Error applying gift card on the server',
  removeGiftCard: 'Error removing gift card on the server',
  checkGiftCardBalance: 'Error checking gift card balance on the server',
};

/** Never rejects: resolves with the error instead. Also shows a toast, unless the customer has signed out. */
const orFailure = <Result>(
  { dispatch, getState }: StoreAccess,
  operation: keyof typeof FAILURES,
  work: () => Promise<Result>,
): Promise<Result | Error> =>
  withErrorToast(
    dispatch,
    'GiftCardActions',
    operation,
    () => logged(`GiftCardActions.${operation}`, FAILURES[operation], work),
    sameCustomer(getState),
  ).catch((failure: Error) => failure);

/** Reads the gift cards that are applied to the bag. */
export const getGiftCardList = (): AppThunk<Promise<PaymentInstrument[] | Error>> => (dispatch, getState) => {
  const store = { dispatch, getState };
  const isWanted = sameCustomer(getState);
  return orFailure(store, 'getGiftCardList', async () => {
    const cards = getGiftCardsOnBasket(await readBasket(store));
    const applied = cards.map(({ c_giftCardNumber, payment_instrument_id, amount }) => ({
      cardNumber: c_giftCardNumber,
      id: payment_instrument_id,
      amountApplied: amount,
    }));
    if (isWanted()) dispatch(receiveGiftCards(applied));
    return cards;
  });
};

/** Reads totals, gift cards and lines again after a change, even if the change has failed. */
const endChange =
  (isWanted: () => boolean): AppThunk =>
  (dispatch) => {
    if (!isWanted()) return;
    dispatch(recievedGiftCardResponse());
    void dispatch(getGiftCardList());
    void dispatch(fetchOrderSummary());
    void dispatch(fetchCartItems());
  };

export const applyGiftCard =
  (cardNumber: string, pin: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const isWanted = sameCustomer(getState);
    dispatch(applyingGiftCard());
    await orFailure(store, 'applyGiftCard', () => payWithGiftCard(store, { cardNumber, pin }));
    dispatch(endChange(isWanted));
  };

export const removeGiftCard =
  (paymentInstrumentId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const isWanted = sameCustomer(getState);
    dispatch(removingGiftCard());
    await orFailure(store, 'removeGiftCard', () => removeGiftCardFromBag(store, paymentInstrumentId));
    dispatch(endChange(isWanted));
  };

/** Resolves with the gateway's response or with the error. `data.balance` is the balance in dollars. */
export const checkGiftCardBalance =
  (
    cardNumber: string,
    securityCode: string,
  ): AppThunk<Promise<Awaited<ReturnType<typeof GiftCardService.checkBalance>> | Error>> =>
  (dispatch, getState) =>
    orFailure({ dispatch, getState }, 'checkGiftCardBalance', () =>
      GiftCardService.checkBalance(cardNumber, securityCode),
    );
