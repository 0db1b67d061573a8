import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import {
  type InspirationGallery,
  SortOption,
  type SyteBound,
  type SyteCrop,
  type SyteEntry,
  type SyteFilter,
  type SyteOffer,
} from '@/domain/visualSearch';
import { logged } from '@/services/logged';
import { SyteService } from '@/services/visualSearch/SyteService';

import type { AppDispatch, RootState, ThunkTypes } from '..';
import { customerLeft } from '../customerLeft';
import { fetchSyteContent } from '../home/olderPages';
import { handleResponses, isNewestRequest, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

export interface ShopSimilarState extends WithRequests {
  /** The id of the results page that the customer has left while it showed this search. Null for a new search. */
  lastPage: string | null;
  /** The searched picture: either the address of an image or a customer's photo as a data URL, never both. */
  imageUrl: string | null;
  uploadedImageUrl: string | null;
  /** Items recognised in the picture. */
  productsFound: SyteBound[];
  /** The recognised item for which similar products are shown. */
  selectedProduct: SyteBound | null;
  /** Sorted by similarity. */
  searchResults: SyteOffer[];
  appliedSort: SortOption;
  /** The filters selected in the filter menu. They take effect when the customer applies them. */
  modifiedFilters: SyteFilter[];
  appliedFilters: SyteFilter[];
  inspirationGallery: InspirationGallery;
  /** Status of the search, which can consist of several requests. */
  status: Status;
  /** Where in the app the search was started. */
  event: Partial<SyteEntry>;
}

const initialState: ShopSimilarState = {
  requests: {},
  lastPage: null,
  imageUrl: null,
  uploadedImageUrl: null,
  productsFound: [],
  selectedProduct: null,
  searchResults: [],
  appliedSort: SortOption.MostSimilar,
  modifiedFilters: [],
  appliedFilters: [],
  inspirationGallery: { hero_image: '', gallery_images: [] },
  status: STATUS.DEFAULT,
  event: {},
};

/** Shows the recognised items as soon as they have loaded, then finds products similar to the first one. */
async function searchAmong(
  items: Promise<SyteBound[]>,
  { dispatch, getState, requestId }: { dispatch: AppDispatch; getState: () => RootState; requestId: string },
): Promise<SyteOffer[]> {
  const found = await items;
  if (!isNewestRequest(getState().ShopSimilar, requestId)) return [];
  dispatch(productsFound(found));
  const [first] = found;
  return first ? SyteService.getOffers(first.offers) : [];
}

/** Searches with the address of a picture. */
export const fetchBoundsByURL = createAsyncThunk<SyteOffer[], string, ThunkTypes>(
  'shopSimilar/fetchBoundsByURL',
  (imageUrl, thunk) =>
    logged('SyteActions.fetchBoundsByURL', 'Could not get products', () =>
      searchAmong(SyteService.getBoundsByUrl(imageUrl), thunk),
    ),
);

/** Searches with a photo, given as a data URL. */
export const fetchBoundsByBinary = createAsyncThunk<SyteOffer[], string, ThunkTypes>(
  'shopSimilar/fetchBounds',
  (image, thunk) =>
    logged('SyteActions.fetchBoundsByBinary', 'Could not get products', () =>
      searchAmong(SyteService.getBoundsByBin(image), thunk),
    ),
);

/** Parameters that limit the search to a part of the picture. */
const queryOf = ({ left, top, width, height }: SyteCrop) => ({
  force_cats: 'general',
  crop: btoa(JSON.stringify({ unit: '%', x: left, y: top, x2: width, y2: height })),
});

/** Finds products similar to an item in the picture, or to the cropped part. */
export const fetchProductOffers = createAsyncThunk<
  SyteOffer[],
  { product: SyteBound; crop?: SyteCrop | null },
  ThunkTypes
>('shopSimilar/fetchProductOffers', ({ product, crop }) =>
  logged('SyteActions.fetchProductOffers', 'Could not get offers', () =>
    SyteService.getOffers(crop ? { ...product.offers, ...queryOf(crop) } : product.offers),
  ),
);

/** Loads sample pictures for the search. */
export const fetchInpirationGallery = createAsyncThunk<InspirationGallery, void, ThunkTypes>(
  'shopSimilar/fetchInpirationGallery',
  () =>
    logged('SyteActions.fetchInpirationGallery', 'Could not log inspiration gallery', async () => {
      const { hero_image = '', gallery_images = [] } = (await fetchSyteContent()) ?? {};
      return { hero_image, gallery_images };
    }),
);

/** All searches share one request kind, so a newer search replaces pending ones. */
const SEARCH = { kind: 'search', status: 'status' } as const;

function showResults(state: ShopSimilarState, { payload }: PayloadAction<SyteOffer[]>): void {
  state.searchResults = payload;
  state.modifiedFilters = [];
  state.appliedFilters = [];
  state.appliedSort = SortOption.MostSimilar;
}

/**
 * Resets the search and makes the app ignore its pending requests. Keeps the gallery's pictures, since the gallery may
 * still be open below the current screen.
 */
const forgetSearch = ({ inspirationGallery }: ShopSimilarState): ShopSimilarState => ({
  ...initialState,
  inspirationGallery,
});

function forgetItems(state: ShopSimilarState): void {
  state.productsFound = [];
  state.selectedProduct = null;
}

export const isSameFilter = (one: SyteFilter) => (other: SyteFilter) =>
  one.type === other.type && one.name === other.name;

export const ShopSimilarSlice = createSlice({
  name: 'ShopSimilar',
  initialState,
  reducers: {
    selectSimilarImage(state, { payload }: PayloadAction<string>) {
      state.imageUrl = payload;
      state.uploadedImageUrl = null;
      state.lastPage = null;
    },
    uploadedImageUrl(state, { payload }: PayloadAction<string>) {
      state.uploadedImageUrl = payload;
      state.imageUrl = null;
      state.lastPage = null;
    },
    /** Selects the first item until the customer chooses another one. */
    productsFound(state, { payload }: PayloadAction<SyteBound[]>) {
      state.productsFound = payload;
      state.selectedProduct = payload[0] ?? null;
    },
    selectProduct(state, { payload }: PayloadAction<SyteBound | null>) {
      state.selectedProduct = payload;
    },
    updateSort(state, { payload }: PayloadAction<SortOption>) {
      state.appliedSort = payload;
    },
    toggleFilter(state, { payload }: PayloadAction<SyteFilter>) {
      const others = state.modifiedFilters.filter((filter) => !isSameFilter(payload)(filter));
      state.modifiedFilters = others.length < state.modifiedFilters.length ? others : [...others, payload];
    },
    clearAllFilters(state) {
      state.modifiedFilters = [];
    },
    applyFilter(state) {
      state.appliedFilters = state.modifiedFilters;
    },
    /** Resets the selection to the applied filters. */
    resetFilters(state) {
      state.modifiedFilters = state.appliedFilters;
    },
    openSyte(state, { payload }: PayloadAction<SyteEntry>) {
      state.event = payload;
    },
    cleanShopSimilar: forgetSearch,
    resultsLeft(state, { payload }: PayloadAction<string>) {
      state.lastPage = payload;
    },
    searchRestored: ({ inspirationGallery }, { payload }: PayloadAction<ShopSimilarState>) => ({
      ...payload,
      requests: {},
      inspirationGallery,
    }),
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, forgetSearch);
    handleResponses(builder, fetchBoundsByURL, { ...SEARCH, started: forgetItems, answered: showResults });
    handleResponses(builder, fetchBoundsByBinary, { ...SEARCH, started: forgetItems, answered: showResults });
    handleResponses(builder, fetchProductOffers, { ...SEARCH, answered: showResults });
    handleResponses(builder, fetchInpirationGallery, {
      answered: (state, { payload }) => {
        state.inspirationGallery = payload;
      },
    });
  },
});

export const {
  selectSimilarImage,
  uploadedImageUrl,
  selectProduct,
  updateSort,
  toggleFilter,
  clearAllFilters,
  applyFilter,
  resetFilters,
  openSyte,
  cleanShopSimilar,
} = ShopSimilarSlice.actions;
const { productsFound } = ShopSimilarSlice.actions;
export const { resultsLeft, searchRestored } = ShopSimilarSlice.actions;
export const shopSimilarReducer = ShopSimilarSlice.reducer;
