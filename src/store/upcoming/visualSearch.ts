import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { MODALS } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';

interface RecommendationsState {
  /** Products opened since the app came to the foreground. */
  openedSkus: string[];
}

const initialState: RecommendationsState = { openedSkus: [] };

const recommendationsSlice = createSlice({
  name: 'recommendations',
  initialState,
  reducers: {
    saveOpenedSku(state, { payload }: PayloadAction<{ productId: string }>) {
      if (!state.openedSkus.includes(payload.productId)) state.openedSkus.push(payload.productId);
    },
    resetOpenedSku(state) {
      state.openedSkus = [];
    },
  },
});

export const { saveOpenedSku, resetOpenedSku } = recommendationsSlice.actions;
export const recommendationsReducer = recommendationsSlice.reducer;

export const cleanRecommendations = () => () => {};
export const navigateToSyteGallery = (_placement: string) => async () =>
  NavigationService.navigate(MODALS.SYTE_GALLERY_MODAL);
export const fetchBoundsByURL = (_imageUrl: string) => async () => {};
export const selectSimilarImage = (_imageUrl: string) => () => {};
export const openSyte = (_entry: { tag: string; placement: string; sku?: string }) => () => {};
