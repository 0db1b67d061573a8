import { ACTIONS } from '@/constants/actions';

import { makeActionCreator } from './actionCreator';
import { createOlderReducer } from './cases';

// Coupons of an earlier version of the loyalty programme. No service delivers them any more. New coupons in this slice
// would be counted in the badge on the app's icon.

interface CouponState {
  isFetching: boolean;
  lastChecked: number | null;
  newCoupons: number;
  coupons: unknown[];
  hasAvailableCoupons: boolean;
  unReadableCouponsNumber: number;
}

const noCoupons = { newCoupons: 0, coupons: [], hasAvailableCoupons: false, unReadableCouponsNumber: 0 };

const initialState: CouponState = { isFetching: false, lastChecked: null, ...noCoupons };

export const couponReducer = createOlderReducer(initialState, {
  [ACTIONS.REQUEST_COUPON_LIST]: (state) => ({ ...state, isFetching: true }),
  [ACTIONS.RECEIVE_COUPON_LIST]: (state, { type: _type, ...received }) => ({
    ...state,
    ...received,
    isFetching: false,
  }),
  [ACTIONS.CLEAR_COUPON_LIST]: (state) => ({ ...state, ...noCoupons }),
  [ACTIONS.CLEAR_NEW_COUPONS]: (state) => ({ ...state, newCoupons: 0, unReadableCouponsNumber: 0 }),
});

export const requestCouponList = makeActionCreator(ACTIONS.REQUEST_COUPON_LIST);
export const receiveCouponList = makeActionCreator<
  [coupons: unknown[], newCoupons: number, hasAvailableCoupons: boolean, unReadableCouponsNumber: number]
>(ACTIONS.RECEIVE_COUPON_LIST, 'coupons', 'newCoupons', 'hasAvailableCoupons', 'unReadableCouponsNumber');
export const clearCouponList = makeActionCreator(ACTIONS.CLEAR_COUPON_LIST);
export const clearNewCoupons = makeActionCreator(ACTIONS.CLEAR_NEW_COUPONS);
