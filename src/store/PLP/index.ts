import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { PAGE_SIZE } from '@/constants/app';
import type { Tab } from '@/constants/navigation';
import type { BadgeDefinition, ChosenRefinements, ProductListItem, RefinementFilters } from '@/domain/product';
import { LogService } from '@/runtime/LogService';
import { mapSFToSearchResults, search, sfToProductMap } from '@/services/product/search';
import { getWishlistCountDisplayValue } from '@/utilities/wishlistCounts';

import type { AppDispatch, AppThunk, RootState } from '..';
import { type RequestHandle, STATUS, type Status } from '../status';
import { getWishlistIds, updateWishlistItemIds } from '../upcoming/wishlist';

export { isUnisexCategory } from '@/services/product/search';
export type { ProductListItem, RefinementFilters };

/** Chosen values by attribute, and the order of the list beside them. */
export interface AppliedFilters {
  sortBy?: string;
  [attribute: string]: string[] | string | undefined;
}

/** Takes the order out of the applied filters. */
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
  /** Loads only the counts for the filters being edited; the list itself stays unchanged. */
  filtering?: boolean;
}

interface PLPState {
  productList: ProductListItem[];
  filters: RefinementFilters;
  /** Offered for the refinements that are being chosen. */
  temporalFilters: RefinementFilters;
  filtersApplied: AppliedFilters;
  /** The last page loaded, counted from 0. */
  page: number;
  total: number;
  /** Hits for the refinements that are being chosen. */
  totalFiltered: number;
  allItemsFetched: boolean;
  home: { searchTerm: string | null };
  shop: { searchTerm: string | null };
  status: Status;
  error: string;
  /** The request for counts. */
  previousRequest: RequestHandle | null;
  previousSearchRequest: RequestHandle | null;
  searchSuggestion: ProductListItem[];
  searchRequestPending: boolean;
  /** The last suggestion request failed, as opposed to finding nothing. */
  hasSearchFailed: boolean;
  /** The source of the list as of its last first-page request. */
  source: ListSource | null;
  /**
   * Ids of the requests whose outcome still counts. Emptying the list forgets them, so that a late
   * page of the former list can't get into the new one.
   */
  running: { list: string | null; count: string | null };
}

const initialState: PLPState = {
  productList: [],
  filters: {},
  temporalFilters: {},
  filtersApplied: {},
  page: 0,
  total: 0,
  totalFiltered: 0,
  allItemsFetched: false,
  home: { searchTerm: null },
  shop: { searchTerm: null },
  status: STATUS.DEFAULT,
  error: '',
  previousRequest: null,
  previousSearchRequest: null,
  searchSuggestion: [],
  searchRequestPending: false,
  hasSearchFailed: false,
  source: null,
  running: { list: null, count: null },
};

/** Guards against duplicate requests: refocusing a list asks for page 0 again, `onEndReached` can fire twice. */
const isAlreadyLoaded = (list: PLPState, { page = 0, filtering }: ListRequest) =>
  !filtering && page <= list.page && !(page === 0 && list.page === 0 && list.productList.length === 0);

/** Reloads the wishlist ids: a signed-in customer may have changed them on another device. */
const getItemsInWishlist = (): AppThunk<Promise<Record<string, string>>> => async (dispatch, getState) => {
  const { customerID } = getState().userProfile;
  if (customerID) {
    try {
      const wishlist = await getWishlistIds(customerID);
      // Stale response: the customer has signed out or changed since the request started.
      if (getState().userProfile.customerID === customerID) dispatch(updateWishlistItemIds(wishlist));
    } catch (error) {
      LogService.error('WishlistActions', 'Error while fetching Wishlist Item Ids', error);
    }
  }
  return getState().wishlist.itemsInWishlist;
};

type Outcome =
  | { kind: 'none' }
  | { kind: 'counts'; filters: RefinementFilters; total: number; allItemsFetched: boolean }
  | {
      kind: 'page';
      productList: ProductListItem[];
      filters: RefinementFilters;
      total: number;
      allItemsFetched: boolean;
    };

/** Appends a page to the list, or with `filtering` only counts the hits for the filters being edited. */
export const getProductList = createAsyncThunk<Outcome, ListRequest, { state: RootState; dispatch: AppDispatch }>(
  'PLP/getProductList',
  async (request, { dispatch, getState }) => {
    const { productBadges, PLP } = getState();
    PLP.previousRequest?.abort();
    if (isAlreadyLoaded(PLP, request)) return { kind: 'none' };

    const { searchTerm, categoryId, page = 0, sortBy, filtersApplied, filtering } = request;
    const { data } = await search(searchTerm, categoryId, page + 1, sortBy, filtersApplied);
    const itemsInWishlist = await dispatch(getItemsInWishlist());
    const { items, filters, total } = mapSFToSearchResults(data || {}, productBadges, itemsInWishlist);
    const allItemsFetched = page * PAGE_SIZE >= total;
    if (filtering) return { kind: 'counts', filters, total, allItemsFetched };
    return { kind: 'page', productList: items, filters, total, allItemsFetched };
  },
);

/** Counts for the refinements that are being chosen. A newer choice replaces an older one. */
export const getTemporalFilteredProductList =
  (request: ListRequest): AppThunk =>
  (dispatch, getState) => {
    getState().PLP.previousRequest?.abort();
    dispatch(savePreviousRequest({ previousRequest: dispatch(getProductList({ ...request })) }));
  };

export const abortTemporalFilteredProductList = (): AppThunk => (_dispatch, getState) => {
  getState().PLP.previousRequest?.abort();
};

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

export const fetchSearchSuggestions =
  (searchTerm: string, productBadges: readonly BadgeDefinition[]): AppThunk =>
  (dispatch, getState) => {
    getState().PLP.previousSearchRequest?.abort();
    const previousSearchRequest = dispatch(requestSuggestions({ searchTerm, productBadges }));
    dispatch(savePreviousSearchRequest({ previousSearchRequest }));
  };

function emptyList(state: PLPState): void {
  state.productList = [];
  state.page = 0;
  state.allItemsFetched = false;
  state.total = 0;
  state.running = { list: null, count: null };
  // The pending request no longer counts, and screens load no page while the status is FETCHING.
  if (state.status === STATUS.FETCHING) state.status = STATUS.DEFAULT;
}

/** Marks a request as ended. False when its outcome no longer counts. */
function settle(state: PLPState, requestId: string, status: Status): boolean {
  const { running } = state;
  if (running.list === requestId) running.list = null;
  else if (running.count === requestId) running.count = null;
  else return false;
  state.status = running.list || running.count ? STATUS.FETCHING : status;
  return true;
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
      const { shop, previousSearchRequest, searchSuggestion, searchRequestPending, hasSearchFailed } = state;
      return {
        ...initialState,
        shop,
        ...(payload.keepSearchSuggestions && {
          previousSearchRequest,
          searchSuggestion,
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
    resetTemporalFilters(state) {
      state.temporalFilters = state.filters;
      state.totalFiltered = state.total;
    },
    setFilters(state, { payload }: PayloadAction<RefinementFilters>) {
      state.filters = payload;
    },
    setSearchTerm(state, { payload }: PayloadAction<{ tab: Tab; searchTerm: string | null }>) {
      state[payload.tab].searchTerm = payload.searchTerm;
    },
    savePreviousRequest(state, { payload }: PayloadAction<Pick<PLPState, 'previousRequest'>>) {
      state.previousRequest = payload.previousRequest;
    },
    savePreviousSearchRequest(state, { payload }: PayloadAction<Pick<PLPState, 'previousSearchRequest'>>) {
      state.previousSearchRequest = payload.previousSearchRequest;
    },
    clearSearchSuggestion(state) {
      state.previousSearchRequest = null;
      state.searchSuggestion = [];
      state.searchRequestPending = false;
    },
    /** Updates a list entry's heart, both optimistically and once the wishlist has answered. */
    updateProductInWishlist(
      state,
      {
        payload: { index, loading, operation = 0, updateLoader, error },
      }: PayloadAction<{
        index: number;
        loading: boolean;
        /** 1 for a heart more, -1 for one less. */
        operation?: number;
        /** Only `loading` changes. */
        updateLoader?: boolean;
        /** After a failed change: was the product on the wishlist before? */
        error?: boolean;
        id?: string;
      }>,
    ) {
      const product = state.productList[index];
      if (!product) return;
      const { isIn, count, heartCountDisplay } = product.isOptimisticInWishlist;
      const newCount = Math.max(0, count + operation);
      product.isOptimisticInWishlist = {
        isIn: updateLoader ? isIn : error || !isIn,
        loading,
        count: newCount,
        heartCountDisplay: getWishlistCountDisplayValue(newCount, heartCountDisplay),
      };
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(getProductList.pending, (state, { meta: { arg, requestId } }) => {
        if (isAlreadyLoaded(state, arg)) return;
        state.status = STATUS.FETCHING;
        state.running[arg.filtering ? 'count' : 'list'] = requestId;
        if (!arg.filtering && !arg.page) {
          const { tab, categoryId, searchTerm } = arg;
          state.source = { tab, categoryId, searchTerm };
        }
      })
      .addCase(getProductList.fulfilled, (state, { payload, meta: { arg, requestId } }) => {
        if (payload.kind === 'none') {
          state.totalFiltered = state.total;
          state.allItemsFetched = false;
          if (!state.running.list && !state.running.count) state.status = STATUS.SUCCESS;
          return;
        }
        if (!settle(state, requestId, STATUS.SUCCESS)) return;
        state.temporalFilters = payload.filters;
        state.totalFiltered = payload.total;
        state.allItemsFetched = payload.allItemsFetched;
        if (payload.kind === 'counts') return;
        state.productList.push(...payload.productList);
        state.filters = payload.filters;
        state.total = payload.total;
        state.page = arg.page ?? 0;
      })
      .addCase(getProductList.rejected, (state, { error, meta: { requestId } }) => {
        if (settle(state, requestId, STATUS.ERROR)) state.error = error.message ?? '';
      })
      .addCase(requestSuggestions.pending, (state) => {
        state.searchRequestPending = true;
        state.hasSearchFailed = false;
      })
      .addCase(requestSuggestions.fulfilled, (state, { payload }) => {
        state.previousSearchRequest = null;
        state.searchSuggestion = payload;
        state.searchRequestPending = false;
      })
      .addCase(requestSuggestions.rejected, (state, { meta: { aborted } }) => {
        state.searchSuggestion = [];
        // An aborted request was replaced by a newer one, which is still pending.
        state.searchRequestPending = aborted;
        state.hasSearchFailed = !aborted;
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
  savePreviousRequest,
  savePreviousSearchRequest,
  clearSearchSuggestion,
  updateProductInWishlist,
} = PLPSlice.actions;
