import type { GiftCardDetails } from '@/domain/basket';
import type { ShopProduct } from '@/domain/product';

import type { AppThunk } from '..';
import { addToastI18n } from '../toasts';
import { addGiftCardToCart, addProductToCart, removeProductFromCart, updateCartItem } from './changes';
import { fetchProductsContent, readBasket } from './reading';

// The bag under its older names, for callers that want no failure: they get `false` or nothing, and the
// customer is told.

type Told<Result> = AppThunk<Promise<Result | undefined>>;

/** Totals and lines as the shop has them now. */
export const fetchOrderSummary = (): Told<void> => async (dispatch, getState) => {
  try {
    await readBasket({ dispatch, getState });
  } catch (error) {
    dispatch(addToastI18n('CartActions', 'fetchOrderSummary', error));
  }
};

/** The same with the products of the lines. */
export const fetchCartItems = (): Told<ShopProduct[]> => async (dispatch, getState) => {
  const store = { dispatch, getState };
  try {
    await readBasket(store);
    return await fetchProductsContent(store);
  } catch (error) {
    dispatch(addToastI18n('CartActions', 'fetchCartItems', error));
    return undefined;
  }
};

// These leave their failure in the slot, whose text the screens show.

const wentWell = ({ meta }: { meta: { requestStatus: string } }) => meta.requestStatus === 'fulfilled';

export const handleAddToCart =
  (sku: string): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    wentWell(await dispatch(addProductToCart({ productId: sku })));

export const handleAddGiftCardToCart =
  (card: GiftCardDetails): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    wentWell(await dispatch(addGiftCardToCart(card)));

export const deleteCartItem =
  (itemId: string): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    wentWell(await dispatch(removeProductFromCart({ productId: itemId })));

export const updateCartQuantity = (itemId: string, sku: string, quantity: number) =>
  updateCartItem({ itemId, sku, quantity });
