import { mergedTranslator } from '@/localisation';
import { LogLevel } from '@/runtime/LogService';
import { isOrderInProgress } from '@/services/checkout/orderInProgress';

import type { AppThunk } from '..';
import { getAllInfoForBasket } from '../cart/reading';
import { addToast } from '../toasts';
import { isOrderOpen } from './selectors';

/**
 * Reads a customer's bag for the first time after a start or a sign-in, which ends an order that was left open.
 * Says so when it has come to nothing; one that is paid shows its confirmation. Rejects like the reading.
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
