import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { RootState } from '..';
import { loggedIn } from '../authentication/loginStatus';
import { customerLeft } from '../customerLeft';

// Coupons and badges of an earlier form of the programme. No service delivers any today; once one does, it reports
// them here, and the app's icon counts them.

interface CouponState {
  isFetching: boolean;
  coupons: unknown[];
  newCoupons: number;
  hasAvailableCoupons: boolean;
  unReadableCouponsNumber: number;
}

const noCoupons: CouponState = {
  isFetching: false,
  coupons: [],
  newCoupons: 0,
  hasAvailableCoupons: false,
  unReadableCouponsNumber: 0,
};

const couponSlice = createSlice({
  name: 'coupons',
  initialState: noCoupons,
  reducers: {
    requestCouponList(state) {
      state.isFetching = true;
    },
    receiveCouponList: (_, { payload }: PayloadAction<Omit<CouponState, 'isFetching'>>) => ({
      isFetching: false,
      ...payload,
    }),
    clearNewCoupons(state) {
      state.newCoupons = 0;
      state.unReadableCouponsNumber = 0;
    },
  },
  extraReducers: (builder) => builder.addCase(customerLeft, () => noCoupons),
});

interface Badge {
  badgeId: string;
  name?: string;
}

interface BadgeState {
  userBadges: Badge[];
  /** Also those that the member doesn't have yet. */
  allBadges: Badge[];
  /** Its id; "" for none. */
  selectedBadge: string;
  totalBadgesEarned: number;
  newBadges: number;
}

const noBadges: BadgeState = { userBadges: [], allBadges: [], selectedBadge: '', totalBadgesEarned: 0, newBadges: 0 };

const FIRST_BADGES = ['buildprofile', 'buy2ways', 'spend200', 'spend500'];
const placeOf = ({ badgeId }: Badge) => {
  const place = FIRST_BADGES.indexOf(badgeId);
  return place < 0 ? FIRST_BADGES.length : place;
};
const inOrder = (badges: Badge[] = []) => [...badges].sort((one, other) => placeOf(one) - placeOf(other));

const badgeSlice = createSlice({
  name: 'badges',
  initialState: noBadges,
  reducers: {
    receiveUserBadges(
      state,
      { payload }: PayloadAction<{ badges?: Badge[]; badgesEarned: number; newBadges: number }>,
    ) {
      state.userBadges = inOrder(payload.badges);
      state.totalBadgesEarned = payload.badgesEarned;
      // None new is no news: those that came before are still unseen.
      state.newBadges = payload.newBadges || state.newBadges;
    },
    receiveAllBadges(state, { payload }: PayloadAction<Badge[] | undefined>) {
      // Some names still tell the year in which the badge began.
      state.allBadges = inOrder(payload).map((badge) => ({ ...badge, name: badge.name?.replace(' - 2018', '') }));
    },
    selectBadge(state, { payload }: PayloadAction<string>) {
      state.selectedBadge = payload;
    },
    clearNewBadges(state) {
      state.newBadges = 0;
    },
  },
  extraReducers: (builder) => builder.addCase(customerLeft, () => noBadges),
});

export const { requestCouponList, receiveCouponList, clearNewCoupons } = couponSlice.actions;
export const { receiveUserBadges, receiveAllBadges, selectBadge, clearNewBadges } = badgeSlice.actions;
export const couponReducer = couponSlice.reducer;
export const badgeReducer = badgeSlice.reducer;

/** What the app's icon shows. */
export const selectUnseenRewards = (state: RootState): number =>
  loggedIn(state) ? state.coupons.unReadableCouponsNumber + state.badges.newBadges : 0;
