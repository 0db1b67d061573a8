import { createAsyncThunk } from '@reduxjs/toolkit';

import { spendPoints, updateBirthdayCouponStatus } from '@/services/loyalty/loyalty';

import type { AppDispatch, RootState } from '..';
import { fetchUserBaskets } from '../cart';
import { operationEnded, operationStarted } from '../cart/slice';
import { toldInToast } from './member';

interface Thunk {
  state: RootState;
  dispatch: AppDispatch;
}

/** Changes what the shop takes off the bag and reads the bag again, which tells how much that is. */
const changeDiscount = <Argument>(
  type: string,
  failure: string,
  send: (basketId: string, argument: Argument) => Promise<void>,
) =>
  createAsyncThunk<void, Argument, Thunk>(type, async (argument, store) => {
    const { dispatch, getState, requestId } = store;
    dispatch(operationStarted(requestId));
    try {
      await toldInToast(store, failure, () => send(getState().cartNew.basket.basket_id, argument));
      await dispatch(fetchUserBaskets(getState().userProfile.customerID ?? ''));
    } finally {
      dispatch(operationEnded({ id: requestId }));
    }
  });

/** Points pay for a part of the bag; 0 gives them back. */
export const redeemPoints = changeDiscount<number>('Loyalty/redeemPoints', 'redeemPointsError', spendPoints);

/** Puts the birthday gift on the bag, or takes it off. */
export const handleBirthdayCouponApplication = changeDiscount<boolean>(
  'Loyalty/handleBirthdayCouponApplication',
  'birthdayCouponApplicationError',
  updateBirthdayCouponStatus,
);

/** Whether a code typed in the bag is the birthday gift of this customer: it isn't sent as a promo code. */
export const isBirthdayCode = ({ loyaltyCore }: RootState, code: string): boolean => {
  const typed = code.trim().toLowerCase();
  return typed.includes('bday') && loyaltyCore.eligibleRewards.some(({ id }) => id?.toLowerCase() === typed);
};
