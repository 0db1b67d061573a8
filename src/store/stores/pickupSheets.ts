import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { PickupStore, StoreWithStock } from '@/domain/stores';

import { customerLeft } from '../customerLeft';

interface BopisState {
  /** Whether the list of pick-up stores is open. */
  bopisModalVisible: boolean;
  /** The store shown in the details sheet; null while the sheet is closed. */
  storeDetail: StoreWithStock | PickupStore | null;
}

const initialState: BopisState = { bopisModalVisible: false, storeDetail: null };

const bopisSlice = createSlice({
  name: 'bopisSlice',
  initialState,
  reducers: {
    showBopisModal(state) {
      state.bopisModalVisible = true;
    },
    hideBopisModal(state) {
      state.bopisModalVisible = false;
    },
    showStoreDetailModal(state, { payload }: PayloadAction<StoreWithStock | PickupStore>) {
      state.storeDetail = payload;
    },
    hideStoreDetailModal(state) {
      state.storeDetail = null;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
  },
});

export const bopisReducer = bopisSlice.reducer;
export const { showBopisModal, hideBopisModal, showStoreDetailModal, hideStoreDetailModal } = bopisSlice.actions;
