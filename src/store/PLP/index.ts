import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { PAGE_SIZE } from '@/constants/app';
import type { Tab } from '@/constants/navigation';
import type { BadgeDefinition, ChosenRefinements, ProductListItem, RefinementFilters } from '@/domain/product';
import { mapSFToSearchResults, search, type SearchResults, sfToProductMap } from '@/services/product/search';
import { getWishlistCountDisplayValue } from '@/utilities/wishlist';

import type { ThunkTypes } from '..';
import { handleResponses, hasPendingRequest, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';
import { fetchWishlist, heartCounted } from '../wishlist';

export { isUnisexCategory } from '@/services/product/search';
export type { ProductListItem, RefinementFilters };

/** Chosen values by attribute, plus the sort order. */
export interface AppliedFilters {
  sortBy?: string;
  [attribute: string]: string[] | string | undefined;
}

/** Separates the sort order from the applied filters. */
export function splitAppliedFilters({ sortBy, ...filters }: AppliedFilters) {
  return { sortBy, filtersApplied: filters as ChosenRefinements };
}

/** Where a list's products come from: a category or a search. */
export interface ListSource {
  tab?: Tab;
  categoryId?: string | null;
  searchTerm?: string | null;
}

interface ListRequest extends ListSource {
  /** Counted from 0. */
  page?: number;
  sortBy?: string;
  filtersApplied?: ChosenRefinements;
}

interface PLPState extends WithRequests, Record<Tab, { searchTerm: string | null }> {
  productList: ProductListItem[];
  filters: RefinementFilters;
  /** Filters available for the selection being edited. */
  temporalFilters: RefinementFilters;
  filtersApplied: AppliedFilters;
  /** The last page loaded, counted from 0. */
  page: number;
  total: number;
  /** Number of products for the selection being edited. 0 if they couldn't be counted. */
  totalFiltered: number;
  /**
   * True while filters are being edited. `temporalFilters` and `totalFiltered` then describe the edited selection, not
   * the list.
   */
  isRefining: boolean;
  allItemsFetched: boolean;
  status: Status;
  error: string;
  /** Hearts pressed while a page is loading. They are added to the heart counts in the response. */
  heartsMeanwhile: { productId: string; change: number }[];
  searchSuggestion: ProductListItem[];
  /** The text of the last request for suggestions. Several search pages can be open, but the store holds one result. */
  suggestedFor: string;
  searchRequestPending: boolean;
  /** Whether the last request for suggestions failed. False if the request succeeded but found nothing. */
  hasSearchFailed: boolean;
  /** Category or search of the list, set when its first page is requested. */
  source: ListSource | null;
}

const initialState: PLPState = {
  requests: {},
  productList: [],
  filters: {},
  temporalFilters: {},
  filtersApplied: {},
  page: 0,
  total: 0,
  totalFiltered: 0,
  isRefining: false,
  allItemsFetched: false,
  home: { searchTerm: null },
  shop: { searchTerm: null },
  loyalty: { searchTerm: null },
  status: STATUS.DEFAULT,
  error: '',
  heartsMeanwhile: [],
  searchSuggestion: [],
  suggestedFor: '',
  searchRequestPending: false,
  hasSearchFailed: false,
  source: null,
};

/** Prevents duplicate requests: a list that regains focus requests page 0 again, and `onEndReached` can fire twice. */
const isAlreadyLoaded = (list: PLPState, { page = 0 }: ListRequest) =>
  page <= list.page && !(page === 0 && list.page === 0 && list.productList.length === 0);

const searchFor = ({ searchTerm, categoryId, page = 0, sortBy, filtersApplied }: ListRequest) =>
  search(searchTerm, categoryId, page + 1, sortBy, filtersApplied);

/** Appends a page to the list. */
export const getProductList = createAsyncThunk<SearchResults, ListRequest, ThunkTypes>(
  'PLP/getProductList',
  async (request, { dispatch, getState }) => {
    // The customer may have changed the wishlist on another device. Reload the wishlist, which also updates the hearts.
    if (getState().userProfile.customerID) {
      void dispatch(fetchWishlist(['WishlistActions', 'Error while fetching Wishlist Item Ids']));
    }
    const { data } = await searchFor(request);
    return mapSFToSearchResults(data || {}, getState().productBadges);
  },
  { condition: (request, { getState }) => !isAlreadyLoaded(getState().PLP, request) },
);

/** Counts the hits for the filters being edited; the list itself stays unchanged. */
export const getTemporalFilteredProductList = createAsyncThunk<SearchResults, ListRequest, ThunkTypes>(
  'PLP/getTemporalFilteredProductList',
  async (request) => mapSFToSearchResults((await searchFor(request)).data || {}, []),
);

/** Search suggestions for a typed text. Doesn't change the store; rejects on failure. */
export async function fetchSearchSuggestionsRequestCall(
  searchTerm: string,
  productBadges: readonly BadgeDefinition[],
): Promise<ProductListItem[]> {
  const { data } = await search(searchTerm);
  return sfToProductMap(data?.hits ?? [], productBadges);
}

const requestSuggestions = createAsyncThunk(
  'PLP/fetchSearchSuggestions',
  ({ searchTerm, productBadges }: { searchTerm: string; productBadges: readonly BadgeDefinition[] }) =>
    fetchSearchSuggestionsRequestCall(searchTerm, productBadges),
);

export const fetchSearchSuggestions = (searchTerm: string, productBadges: readonly BadgeDefinition[]) =>
  requestSuggestions({ searchTerm, productBadges });

const LIST = 'list';
const COUNT = 'count';
const SUGGESTIONS = 'suggestions';

/**
 * Makes the app ignore the responses of pending requests. Also resets the status FETCHING: otherwise, screens
 * wouldn't request the next list.
 */
function forget(state: PLPState, ...kinds: string[]): void {
  for (const kind of kinds) delete state.requests[kind];
  if (state.status === STATUS.FETCHING) finish(state, STATUS.DEFAULT);
}

/** Sets the status, unless another request for the list or the count is still pending. */
function finish(state: PLPState, status: Status): void {
  state.status = [LIST, COUNT].some((kind) => hasPendingRequest(state, kind)) ? STATUS.FETCHING : status;
}

function emptyList(state: PLPState): void {
  state.productList = [];
  state.page = 0;
  state.allItemsFetched = false;
  state.total = 0;
  state.isRefining = false;
  forget(state, LIST, COUNT);
}

function countHeart(items: ProductListItem[], { productId, change }: PLPState['heartsMeanwhile'][number]): void {
  for (const item of items) {
    if (item.productId !== productId) continue;
    item.heartCount = Math.max(item.heartCount + change, 0);
    item.heartCountDisplay = getWishlistCountDisplayValue(item.heartCount, item.heartCountDisplay);
  }
}

function fail(state: PLPState, { error }: { error: { message?: string } }): void {
  finish(state, STATUS.ERROR);
  state.error = error.message ?? '';
}

export const PLPSlice = createSlice({
  name: 'PLP',
  initialState,
  reducers: {
    resetPLP(
      state,
      { payload }: PayloadAction<{ keepShopSearchTerm?: boolean; keepSearchSuggestions?: boolean } | undefined>,
    ) {
      if (!payload?.keepShopSearchTerm) return initialState;
      const { shop, requests, searchSuggestion, suggestedFor, searchRequestPending, hasSearchFailed } = state;
      const { [SUGGESTIONS]: request } = requests;
      return {
        ...initialState,
        shop,
        ...(payload.keepSearchSuggestions && {
          requests: request ? { [SUGGESTIONS]: request } : {},
          searchSuggestion,
          suggestedFor,
          searchRequestPending,
          hasSearchFailed,
        }),
      };
    },
    resetProductList: emptyList,
    resetFiltersApplied(state) {
      emptyList(state);
      state.filtersApplied = {};
      state.totalFiltered = 0;
    },
    setAppliedFilters(state, { payload }: PayloadAction<AppliedFilters>) {
      emptyList(state);
      state.filtersApplied = payload;
    },
    /** Call this when the edited filters are discarded or applied. */
    resetTemporalFilters(state) {
      state.temporalFilters = state.filters;
      state.totalFiltered = state.total;
      state.isRefining = false;
      forget(state, COUNT);
    },
    setFilters(state, { payload }: PayloadAction<RefinementFilters>) {
      state.filters = payload;
    },
    setSearchTerm(state, { payload }: PayloadAction<{ tab: Tab; searchTerm: string | null }>) {
      state[payload.tab].searchTerm = payload.searchTerm;
    },
    clearSearchSuggestion(state) {
      delete state.requests[SUGGESTIONS];
      state.searchSuggestion = [];
      state.suggestedFor = '';
      state.searchRequestPending = false;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(heartCounted, (state, { payload }) => {
      countHeart(state.productList, payload);
      if (hasPendingRequest(state, LIST)) state.heartsMeanwhile.push(payload);
    });

    handleResponses(builder, getProductList, {
      kind: LIST,
      started: (state, { meta: { arg } }) => {
        state.status = STATUS.FETCHING;
        const { tab, categoryId, searchTerm, page } = arg;
        if (!page) state.source = { tab, categoryId, searchTerm };
        state.heartsMeanwhile = [];
      },
      answered: (state, { payload: { items, filters, total }, meta: { arg } }) => {
        const { page = 0 } = arg;
        finish(state, STATUS.SUCCESS);
        for (const heart of state.heartsMeanwhile) countHeart(items, heart);
        state.productList.push(...items);
        state.filters = filters;
        state.total = total;
        state.page = page;
        state.allItemsFetched = page * PAGE_SIZE >= total;
        if (state.isRefining) return;
        state.temporalFilters = filters;
        state.totalFiltered = total;
      },
      failed: fail,
    });
    handleResponses(builder, getTemporalFilteredProductList, {
      kind: COUNT,
      started: (state) => {
        state.status = STATUS.FETCHING;
        state.isRefining = true;
      },
      answered: (state, { payload: { filters, total } }) => {
        finish(state, STATUS.SUCCESS);
        state.temporalFilters = filters;
        state.totalFiltered = total;
      },
      failed: (state, action) => {
        fail(state, action);
        state.totalFiltered = 0;
      },
    });
    handleResponses(builder, requestSuggestions, {
      kind: SUGGESTIONS,
      started: (state, { meta: { arg } }) => {
        state.suggestedFor = arg.searchTerm;
        state.searchRequestPending = true;
        state.hasSearchFailed = false;
      },
      answered: (state, { payload }) => {
        state.searchSuggestion = payload;
        state.searchRequestPending = false;
      },
      failed: (state) => {
        state.searchSuggestion = [];
        state.searchRequestPending = false;
        state.hasSearchFailed = true;
      },
    });
  },
});

export const {
  resetPLP,
  resetProductList,
  resetFiltersApplied,
  setAppliedFilters,
  resetTemporalFilters,
  setFilters,
  setSearchTerm,
  clearSearchSuggestion,
} = PLPSlice.actions;
