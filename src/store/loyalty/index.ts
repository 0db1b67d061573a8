import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { isKestrine } from '@/config/brand';
import type { EligibleReward, LoyaltyActivities, PointsEntry } from '@/domain/loyalty';
import type { ProductListItem } from '@/domain/product';

import { customerLeft } from '../customerLeft';
import { handleResponses, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';
import { fetchLoyaltyData, fetchLoyaltyHistory, updateEventPreferences } from './member';
import { getEarlyAccessProductsList, getMemberPriceProductsList } from './products';

export { fetchLoyaltyData, fetchLoyaltyHistory, removeLoyaltyMessage, updateEventPreferences } from './member';
export { getEarlyAccessProductsList, getMemberPriceProductsList } from './products';

interface LoyaltyState extends WithRequests {
  /** Points that the member can spend. */
  points: number;
  /** Points earned in the membership year. They determine the tier. */
  qualifyingPoints: number;
  /** The tier's name as the service sends it. Use `getLevelNumber` for its number. */
  levelTier: string;
  /** Date as the service sends it. Use `getNextAnniversary` to read it. */
  enrollmentDate?: string;
  eligibleRewards: EligibleReward[];
  nonTransactionalActivities: LoyaltyActivities;
  history: PointsEntry[];
  productsEarlyAccessCarousel: ProductListItem[];
  earlyAccessStatus: Status;
  productsExclusiveMemberPrice: ProductListItem[];
  /** Whether the home screen shows the invitation to join. */
  loyaltyPopupVisible: boolean;
}

const initialState: LoyaltyState = {
  requests: {},
  points: 0,
  qualifyingPoints: 0,
  levelTier: 'Tier 1',
  eligibleRewards: [],
  nonTransactionalActivities: {},
  history: [],
  productsEarlyAccessCarousel: [],
  earlyAccessStatus: STATUS.DEFAULT,
  productsExclusiveMemberPrice: [],
  loyaltyPopupVisible: false,
};

const LoyaltySlice = createSlice({
  name: 'Loyalty',
  initialState,
  reducers: {
    setLoyaltyPopupVisible(state, { payload }: PayloadAction<boolean>) {
      state.loyaltyPopupVisible = payload;
    },
  },
  extraReducers: (builder) => {
    // Keep the product lists and their pending requests: all customers see the same products.
    builder.addCase(customerLeft, (state) => {
      const { requests, productsEarlyAccessCarousel, earlyAccessStatus, productsExclusiveMemberPrice } = state;
      const kept = [getEarlyAccessProductsList, getMemberPriceProductsList].flatMap(({ typePrefix: kind }) =>
        requests[kind] ? [[kind, requests[kind]]] : [],
      );
      return {
        ...initialState,
        requests: Object.fromEntries(kept) as typeof requests,
        productsEarlyAccessCarousel,
        earlyAccessStatus,
        productsExclusiveMemberPrice,
      };
    });
    handleResponses(builder, fetchLoyaltyData, {
      answered: (state, { payload }) => {
        if (!payload) return;
        state.points = payload.nonQualifying?.points?.balance ?? 0;
        state.qualifyingPoints = payload.qualifying?.points?.balance ?? 0;
        state.levelTier = payload.qualifying?.level ?? initialState.levelTier;
        state.enrollmentDate = payload.enrollmentDate || undefined;
        state.eligibleRewards = payload.eligibleRewards ?? [];
        state.nonTransactionalActivities = payload.nonTransactionalActivities ?? {};
      },
    });
    handleResponses(builder, fetchLoyaltyHistory, {
      answered: (state, { payload }) => {
        state.history = payload;
      },
    });
    handleResponses(builder, updateEventPreferences, {
      answered: (state, { payload: isSubscribed }) => {
        state.nonTransactionalActivities[isKestrine() ? 'emailSubscribedKST' : 'emailSubscribedTOV'] = isSubscribed;
      },
    });
    handleResponses(builder, getEarlyAccessProductsList, {
      status: 'earlyAccessStatus',
      answered: (state, { payload }) => {
        state.productsEarlyAccessCarousel = payload;
      },
    });
    handleResponses(builder, getMemberPriceProductsList, {
      answered: (state, { payload }) => {
        state.productsExclusiveMemberPrice = payload;
      },
    });
  },
});

export const { setLoyaltyPopupVisible } = LoyaltySlice.actions;
export const loyaltyReducer = LoyaltySlice.reducer;
