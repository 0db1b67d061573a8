import { ERROR_CODES } from '@/runtime/errorCodes';
import { getPromoCode } from '@/services/cart/basketLines';
import { applyPromoCode, removePromoCode } from '@/services/cart/baskets';
import { isBasketGone, isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';

import { createOperation, type StoreAccess, ToldFailure } from './operation';
import { fetchUserBaskets, readBasket } from './reading';

const basketIdOf = ({ getState }: StoreAccess) => getState().cartNew.basket.basket_id;

/** Prices follow from the code, so the basket is read again. */
const readPrices = ({ dispatch, getState }: StoreAccess): void =>
  void dispatch(fetchUserBaskets(getState().userProfile.customerID ?? ''));

const isOnBag = ({ getState }: StoreAccess, code: string): boolean =>
  getPromoCode(getState().cartNew.basket)?.code.toLowerCase() === code.trim().toLowerCase();

async function applyCode(store: StoreAccess, code: string): Promise<void> {
  const basketId = basketIdOf(store);
  try {
    await applyPromoCode(basketId, code);
  } catch (error) {
    // Only the answer may have got lost, or that of an earlier try: the shop refuses a second code.
    await succeeds(readBasket(store));
    if (isOnBag(store, code)) return;
    // Another device has ordered the bag: the code is for the next one.
    if (isBasketGone(error) && basketIdOf(store) !== basketId) return applyCode(store, code);
    // A shop that is down, or whose answer got lost, has said nothing of the code.
    throw isRefusal(error) ? error : new ToldFailure(ERROR_CODES.FATAL_ERROR, error);
  }
  readPrices(store);
}

let lastEntered = '';

export const addPromoCodeToCart = createOperation(
  'addPromoCodeToCart',
  { failure: 'Error while adding promo code to cart', code: ERROR_CODES.REQUEST_APPLY_PROMO_CODE },
  async (code: string, store) => {
    lastEntered = code;
    try {
      await applyCode(store, code);
    } catch (error) {
      // The message would stand above the code that the customer has entered since.
      if (lastEntered === code) throw error;
    }
  },
);

/** Never fails: the box shows the codes that the basket has afterwards. */
export const removePromoCodeFromCart = createOperation(
  'removePromoCodeFromCart',
  { failure: 'Error while removing promo code from cart' },
  async (couponItemId: string, store) => {
    const remove = () => removePromoCode(basketIdOf(store), couponItemId);
    await succeeds(logged('CartSlice', 'Error while removing promo code from cart', remove));
    readPrices(store);
  },
);
