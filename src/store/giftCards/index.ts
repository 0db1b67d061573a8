import { createSlice, type PayloadAction, type Reducer } from '@reduxjs/toolkit';

import type { AppThunk } from '..';
import { addGiftCardToCart } from '../cart';
import { customerLeft } from '../customerLeft';
import { applyCase } from '../older/cases';
import { giftCardCases, type OlderGiftCards, olderGiftCards } from '../older/giftCards';
import { type GiftCardTexts, noTexts, onePhysicalCard } from './forms';

export type { GiftCardTexts } from './forms';

/** Only the operations in `store/older` use the fields of `OlderGiftCards`. */
export interface GiftCardsState extends OlderGiftCards {
  /** The amount in dollars. The current page sells one card at a time, so `quantity` stays 1. */
  physicalCard: { amount: number; quantity: number };
  eCard: GiftCardTexts & { amount: number };
  /** True for two seconds after a gift card was added to the bag. */
  giftCardAdded: boolean;
}

const initialState: GiftCardsState = {
  ...olderGiftCards,
  physicalCard: onePhysicalCard,
  eCard: { amount: 25, ...noTexts },
  giftCardAdded: false,
};

/** Forms for buying gift cards. The store keeps the entered values while a guest signs in. */
const giftCardsSlice = createSlice({
  name: 'giftCards',
  initialState,
  reducers: {
    updatePhysicalCard(state, { payload }: PayloadAction<Partial<GiftCardsState['physicalCard']>>) {
      Object.assign(state.physicalCard, payload);
    },
    updateECard(state, { payload }: PayloadAction<Partial<GiftCardsState['eCard']>>) {
      Object.assign(state.eCard, payload);
    },
    setGiftCardAdded(state, { payload }: PayloadAction<boolean>) {
      state.giftCardAdded = payload;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(customerLeft, () => initialState)
      .addCase(addGiftCardToCart.fulfilled, (state, { meta }) => {
        if (meta.arg.electronic) Object.assign(state.eCard, noTexts);
      }),
});

export const { updatePhysicalCard, updateECard } = giftCardsSlice.actions;
export const giftCardReducer: Reducer<GiftCardsState> = (state, action) =>
  applyCase(giftCardCases, giftCardsSlice.reducer(state, action), action);

const NOTICE_MS = 2000;

/** Adds the gift card of a form to the bag. Resolves with true on success. */
export const buyGiftCard =
  (kind: 'physical' | 'electronic'): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { physicalCard, eCard } = getState().giftCards;
    const { amount, confirmEmail: _, ...texts } = eCard;
    const answer = await dispatch(
      addGiftCardToCart(
        kind === 'electronic'
          ? { electronic: true, giftCardAmount: amount, ...texts }
          : { electronic: false, giftCardAmount: physicalCard.amount },
      ),
    );
    if (!addGiftCardToCart.fulfilled.match(answer)) return false;
    dispatch(giftCardsSlice.actions.setGiftCardAdded(true));
    setTimeout(() => dispatch(giftCardsSlice.actions.setGiftCardAdded(false)), NOTICE_MS);
    return true;
  };
