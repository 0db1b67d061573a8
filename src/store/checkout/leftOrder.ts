import type { ShopOrder } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { LogLevel } from '@/runtime/LogService';
import { forgetOrder, isOrderInProgress } from '@/services/checkout/orderInProgress';

import type { AppThunk } from '..';
import type { StoreAccess } from '../cart/operation';
import { fetchProductsContent, getAllInfoForBasket } from '../cart/reading';
import { paidOrderFound } from '../orderStage';
import { addToast } from '../toasts';
import { reportOrder } from './reports';
import { isOrderOpen, selectPlacedOrder } from './selectors';

/**
 * For an order that turns out to be paid although the app never heard so: opens its confirmation and reports it, once.
 * The bag has to hold what was ordered.
 */
export async function confirmPaidOrder(store: StoreAccess, customerId: string, order: ShopOrder): Promise<void> {
  const { dispatch, getState } = store;
  if (selectPlacedOrder(getState())?.order_no === order.order_no) return;
  dispatch(paidOrderFound(order));
  await forgetOrder(customerId);
  await fetchProductsContent(store).catch(() => undefined);
  const method = order.payment_instruments?.at(-1)?.payment_method_id;
  reportOrder(store, order, [{ paymentType: method, order }]);
}

/**
 * Reads the customer's bag after a start or a sign-in. That also ends an order that was left open: a paid one shows
 * its confirmation, any other is cancelled, which a toast tells. Rejects when the bag can't be read.
 */
export const findBagAgain = (): AppThunk<Promise<{ isOrderCancelled: boolean }>> => async (dispatch, getState) => {
  const customerId = getState().userProfile.customerID ?? '';
  const wasOpen = await isOrderInProgress(customerId);
  await dispatch(getAllInfoForBasket()).unwrap();
  const isOrderCancelled = wasOpen && !isOrderOpen(getState()) && !(await isOrderInProgress(customerId));
  if (isOrderCancelled) {
    dispatch(addToast('CheckoutSlice', mergedTranslator.t('checkout.errors.leftUnpaid'), undefined, LogLevel.Info));
  }
  return { isOrderCancelled };
};
