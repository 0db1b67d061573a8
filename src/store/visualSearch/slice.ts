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

import type { AppDispatch, RootState } from '..';
import { customerLeft } from '../customerLeft';
import { fetchSyteContent } from '../home/olderPages';
import { isNewestRequest, takeAnswers, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

export interface ShopSimilarState extends WithRequests {
  /** The searched picture: an address, or a photo of the customer as a data address; never both. */
  imageUrl: string | null;
  uploadedImageUrl: string | null;
  /** Items found in the picture, and the one whose similar products are shown. */
  productsFound: SyteBound[];
  selectedProduct: SyteBound | null;
  /** The most similar first. */
  searchResults: SyteOffer[];
  appliedSort: SortOption;
  /** Filters that are chosen but not applied yet, and applied ones. */
  modifiedFilters: SyteFilter[];
  appliedFilters: SyteFilter[];
  inspirationGallery: InspirationGallery;
  /** Of the search, whichever of its requests is under way. */
  status: Status;
  /** How the search was entered. */
  event: Partial<SyteEntry>;
}

const initialState: ShopSimilarState = {
  requests: {},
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

interface ThunkTypes {
  state: RootState;
  dispatch: AppDispatch;
}

/** Shows the items of a picture as soon as they are known, then looks for products like the first one. */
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

/** Searches a picture by its address. */
export const fetchBoundsByURL = createAsyncThunk<SyteOffer[], string, ThunkTypes>(
  'shopSimilar/fetchBoundsByURL',
  (imageUrl, thunk) =>
    logged('SyteActions.fetchBoundsByURL', 'Could not get products', () =>
      searchAmong(SyteService.getBoundsByUrl(imageUrl), thunk),
    ),
);

/** Searches a photo, given as a data address. */
export const fetchBoundsByBinary = createAsyncThunk<SyteOffer[], string, ThunkTypes>(
  'shopSimilar/fetchBounds',
  (image, thunk) =>
    logged('SyteActions.fetchBoundsByBinary', 'Could not get products', () =>
      searchAmong(SyteService.getBoundsByBin(image), thunk),
    ),
);

/** What the service asks for to search in a part of the picture only. */
const queryOf = ({ left, top, width, height }: SyteCrop) => ({
  force_cats: 'general',
  crop: btoa(JSON.stringify({ unit: '%', x: left, y: top, x2: width, y2: height })),
});

/** Looks for products like an item of the picture, or like the part of the picture that was cut out. */
export const fetchProductOffers = createAsyncThunk<
  SyteOffer[],
  { product: SyteBound; crop?: SyteCrop | null },
  ThunkTypes
>('shopSimilar/fetchProductOffers', ({ product, crop }) =>
  logged('SyteActions.fetchProductOffers', 'Could not get offers', () =>
    SyteService.getOffers(crop ? { ...product.offers, ...queryOf(crop) } : product.offers),
  ),
);

/** Pictures to try the search with. */
export const fetchInpirationGallery = createAsyncThunk<InspirationGallery, void, ThunkTypes>(
  'shopSimilar/fetchInpirationGallery',
  () =>
    logged('SyteActions.fetchInpirationGallery', 'Could not log inspiration gallery', async () => {
      const { hero_image = '', gallery_images = [] } = (await fetchSyteContent()) ?? {};
      return { hero_image, gallery_images };
    }),
);

/** A newer search of any of these kinds makes older ones stale. */
const SEARCH = { kind: 'search', status: 'status' } as const;

function showResults(state: ShopSimilarState, { payload }: PayloadAction<SyteOffer[]>): void {
  state.searchResults = payload;
  state.modifiedFilters = [];
  state.appliedFilters = [];
  state.appliedSort = SortOption.MostSimilar;
}

/** Also makes pending requests stale. The gallery may be open on a page below. */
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
    },
    uploadedImageUrl(state, { payload }: PayloadAction<string>) {
      state.uploadedImageUrl = payload;
      state.imageUrl = null;
    },
    /** The first item counts as selected until the customer chooses another. */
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
    /** Back to the applied ones. */
    resetFilters(state) {
      state.modifiedFilters = state.appliedFilters;
    },
    openSyte(state, { payload }: PayloadAction<SyteEntry>) {
      state.event = payload;
    },
    cleanShopSimilar: forgetSearch,
    searchRestored: ({ inspirationGallery }, { payload }: PayloadAction<ShopSimilarState>) => ({
      ...payload,
      requests: {},
      inspirationGallery,
    }),
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, forgetSearch);
    takeAnswers(builder, fetchBoundsByURL, { ...SEARCH, started: forgetItems, answered: showResults });
    takeAnswers(builder, fetchBoundsByBinary, { ...SEARCH, started: forgetItems, answered: showResults });
    takeAnswers(builder, fetchProductOffers, { ...SEARCH, answered: showResults });
    takeAnswers(builder, fetchInpirationGallery, {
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
export const { searchRestored } = ShopSimilarSlice.actions;
export const shopSimilarReducer = ShopSimilarSlice.reducer;
