import { createAsyncThunk, createSelector } from '@reduxjs/toolkit';

import type { Basket } from '@/domain/basket';
import { BDAY_PROMO_IDENTIFIER } from '@/domain/loyalty';
import { getDollarsForPoints, getPromoCode } from '@/services/cart/basketLines';
import { spendPoints, updateBirthdayCouponStatus } from '@/services/loyalty/loyalty';
import { findRewardWorth, getRedeemableReward, minThresholdExpend, type RedeemableReward } from '@/utilities/loyalty';

import type { AppDispatch, RootState } from '..';
import { fetchUserBaskets } from '../cart';
import { orFound } from '../cart/reading';
import { operationEnded, operationStarted } from '../cart/slice';
import { ToastReset } from '../toasts';
import { orMemberToast } from './member';

interface Thunk {
  state: RootState;
  dispatch: AppDispatch;
}

/** Changes what the shop takes off the bag and reads the bag again, which tells how much that is. */
const changeDiscount = <Argument>(
  type: string,
  failure: string,
  send: (basketId: string, argument: Argument) => Promise<void>,
  isMade: (bag: Basket, argument: Argument) => boolean,
) =>
  createAsyncThunk<void, Argument, Thunk>(type, async (argument, store) => {
    const { dispatch, getState, requestId } = store;
    // What an earlier try was told would stay over the new total.
    dispatch(ToastReset());
    dispatch(operationStarted(requestId));
    try {
      const change = () => send(getState().cartNew.basket.basket_id, argument);
      await orMemberToast(store, failure, () => orFound(store, change, (bag) => isMade(bag, argument)));
      await dispatch(fetchUserBaskets(getState().userProfile.customerID ?? ''));
    } finally {
      dispatch(operationEnded({ id: requestId }));
    }
  });

/** Points pay for a part of the bag; 0 gives them back. */
export const redeemPoints = changeDiscount<number>(
  'Loyalty/redeemPoints',
  'redeemPointsError',
  spendPoints,
  (bag, points) => !!getDollarsForPoints(bag) === points > 0,
);

/** Puts the birthday gift on the bag, or takes it off. */
export const handleBirthdayCouponApplication = changeDiscount<boolean>(
  'Loyalty/handleBirthdayCouponApplication',
  'birthdayCouponApplicationError',
  updateBirthdayCouponStatus,
  (bag, isApplied) => !!getPromoCode(bag) === isApplied,
);

/** Whether a code typed in the bag is the birthday gift of this customer: it isn't sent as a promo code. */
export const isBirthdayCode = ({ loyaltyCore }: RootState, code: string): boolean => {
  const typed = code.trim().toLowerCase();
  return (
    typed.includes(BDAY_PROMO_IDENTIFIER) && loyaltyCore.eligibleRewards.some(({ id }) => id?.toLowerCase() === typed)
  );
};

interface PointsOffer {
  reward: RedeemableReward;
  /** The bag has it already. */
  isApplied: boolean;
}

/** What the member's points can pay of the bag, or do pay; undefined when there is nothing to say about that. */
export const selectPointsOffer = createSelector(
  ({ loyaltyCore }: RootState) => loyaltyCore.points,
  ({ cartNew }: RootState) => cartNew.basket,
  (points, basket): PointsOffer | undefined => {
    const best = getRedeemableReward(points);
    const total = basket.c_merchandizeTotalGrossPrice ?? 0;
    if (!best || !total) return undefined;
    // The balance may have changed since: what counts is what the shop has taken off.
    const dollars = getDollarsForPoints(basket);
    if (dollars !== undefined) return { reward: findRewardWorth(dollars) ?? best, isApplied: true };
    const isWorthMore =
      (basket.c_eligibleLoyaltyValueForPoints ?? 0) > best.dollars && total > minThresholdExpend(best);
    return isWorthMore ? { reward: best, isApplied: false } : undefined;
  },
);
