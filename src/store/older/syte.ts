/*
 * Holds the older state of visual search: the picture, the products found in it, their offers,
 * filters and sort order, plus popups, gallery and recommendations. The thunks in `syteActions.ts`
 * dispatch these actions, and `copyResults` there fills the result fields from the slice
 * `ShopSimilar` once a search has ended. Filters pass through a draft: toggling changes
 * `modifiedFilters`, applying copies the draft to `appliedFilters`, and resetting copies it back.
 * The reducer only stores filters and sort order, and leaves `searchResults` as it is when they
 * change.
 */
import { createAction } from '@reduxjs/toolkit';

import {
  type InspirationGallery,
  type OfferedProduct,
  SortOption,
  type SyteBound,
  type SyteEntry,
  type SyteFilter,
  type SyteOffer,
} from '@/domain/visualSearch';

import { type Cases, createOlderReducer } from './cases';

interface OlderVisualSearch {
  isPopupVisibleOnShop: boolean;
  isPopupVisibleOnSearch: boolean;
  /** URL of the searched picture. Null if the customer has uploaded a photo: then `uploadedImageUrl` is set. */
  imageUrl: string | null;
  uploadedImageUrl: string | null;
  productsFound: SyteBound[];
  /**
   * Null before the first search, and again from the start of a new search until its results are
   * copied.
   */
  selectedProduct: SyteBound | null;
  searchResults: SyteOffer[];
  appliedSort: SortOption;
  availableFilters: SyteFilter[];
  /**
   * The draft selection. It has no effect on `appliedFilters` until `applyFilters` is dispatched.
   */
  modifiedFilters: SyteFilter[];
  appliedFilters: SyteFilter[];
  inspirationGallery: Partial<InspirationGallery>;
  /**
   * Empty until `openSyte` stores an entry.
   */
  event: Partial<SyteEntry>;
  /**
   * A flag and not a counter: one `stopLoading` sets it to false, however many `startLoading`
   * actions came before.
   */
  loading: boolean;
  /**
   * Contains no duplicates. The order is that in which the SKUs were first saved.
   */
  session_skus: string[];
  selected_for_you: OfferedProduct[];
  similars: OfferedProduct[];
}

const initialState: OlderVisualSearch = {
  isPopupVisibleOnShop: false,
  isPopupVisibleOnSearch: false,
  imageUrl: null,
  uploadedImageUrl: null,
  productsFound: [],
  selectedProduct: null,
  searchResults: [],
  appliedSort: SortOption.MostSimilar,
  availableFilters: [],
  modifiedFilters: [],
  appliedFilters: [],
  inspirationGallery: { hero_image: '', gallery_images: [] },
  event: {},
  loading: false,
  session_skus: [],
  selected_for_you: [],
  similars: [],
};

/**
 * The action creators and the reducer's cases share these strings. An action reaches its case only
 * while both use the same entry.
 */
export const ACTION_TYPES = {
  SYTE_POPUP_OPEN_ON_SEARCH: 'SYTE_POPUP_OPEN_ON_SEARCH',
  SYTE_POPUP_OPEN_ON_SHOP: 'SYTE_POPUP_OPEN_ON_SHOP',
  SYTE_POPUP_CLOSE: 'SYTE_POPUP_CLOSE',
  SYTE_SIMILAR_SELECT: 'SYTE_SIMILAR_SELECT',
  SYTE_UPLOAD_IMAGE: 'SYTE_UPLOAD_IMAGE',
  SYTE_PRODUCTS_FOUND: 'SYTE_PRODUCTS_FOUND',
  SYTE_PRODUCT_SELECT: 'SYTE_PRODUCT_SELECT',
  SYTE_PRODUCT_SEARCH: 'SYTE_PRODUCT_SEARCH',
  SYTE_INSPIRATION_GALLERY_REQUEST: 'SYTE_INSPIRATION_GALLERY_REQUEST',
  SYTE_INSPIRATION_GALLERY_RECEIVE: 'SYTE_INSPIRATION_GALLERY_RECEIVE',
  SYTE_FILTERS_INIT: 'SYTE_FILTERS_INIT',
  SYTE_FILTER_TOGGLE: 'SYTE_FILTER_TOGGLE',
  SYTE_FILTERS_CLEAR_ALL: 'SYTE_FILTERS_CLEAR_ALL',
  SYTE_FILTERS_APPLY: 'SYTE_FILTERS_APPLY',
  SYTE_FILTERS_RESET: 'SYTE_FILTERS_RESET',
  SYTE_SORT_UPDATE: 'SYTE_SORT_UPDATE',
  SYTE_START_LOADING: 'SYTE_START_LOADING',
  SYTE_STOP_LOADING: 'SYTE_STOP_LOADING',
  SYTE_OPEN: 'SYTE_OPEN',
  SYTE_SAVE_SKU: 'SYTE_SAVE_SKU',
  SYTE_RESET_SAVED_SKU: 'SYTE_RESET_SAVED_SKU',
  SYTE_RECEIVE_SAVED_SKUS: 'SYTE_RECEIVE_SAVED_SKUS',
  SYTE_RECEIVE_OTHER_STYLES: 'SYTE_RECEIVE_OTHER_STYLES',
} as const;

export const openPopupOnSearchScreen = createAction(ACTION_TYPES.SYTE_POPUP_OPEN_ON_SEARCH);
export const openPopupOnShopScreen = createAction(ACTION_TYPES.SYTE_POPUP_OPEN_ON_SHOP);
export const closePopup = createAction(ACTION_TYPES.SYTE_POPUP_CLOSE);
export const selectSimilarImage = createAction<string>(ACTION_TYPES.SYTE_SIMILAR_SELECT);
export const uploadedImageUrl = createAction<string>(ACTION_TYPES.SYTE_UPLOAD_IMAGE);
export const productsFound = createAction<SyteBound[]>(ACTION_TYPES.SYTE_PRODUCTS_FOUND);
export const selectProduct = createAction<SyteBound | null>(ACTION_TYPES.SYTE_PRODUCT_SELECT);
export const searchProducts = createAction<SyteOffer[]>(ACTION_TYPES.SYTE_PRODUCT_SEARCH);
export const requestInspirationGallery = createAction(ACTION_TYPES.SYTE_INSPIRATION_GALLERY_REQUEST);
/**
 * The payload replaces the whole gallery and isn't merged into it. `fetchInpirationGallery` passes
 * `{}` if there is no content, and then even the initial empty fields are gone.
 */
export const receiveInpirationGallery = createAction<Partial<InspirationGallery>>(
  ACTION_TYPES.SYTE_INSPIRATION_GALLERY_RECEIVE,
);
/**
 * Leaves the draft and the applied filters alone. `copyResults` therefore empties both before it
 * dispatches this action, because filters of the last search may not occur in the new results.
 */
export const initFilters = createAction<SyteFilter[]>(ACTION_TYPES.SYTE_FILTERS_INIT);
export const toggleFilter = createAction<SyteFilter>(ACTION_TYPES.SYTE_FILTER_TOGGLE);
export const clearAllFilters = createAction(ACTION_TYPES.SYTE_FILTERS_CLEAR_ALL);
export const applyFilters = createAction(ACTION_TYPES.SYTE_FILTERS_APPLY);
export const resetFilters = createAction(ACTION_TYPES.SYTE_FILTERS_RESET);
export const updateSort = createAction<SortOption>(ACTION_TYPES.SYTE_SORT_UPDATE);
export const startLoading = createAction(ACTION_TYPES.SYTE_START_LOADING);
export const stopLoading = createAction(ACTION_TYPES.SYTE_STOP_LOADING);
export const openSyte = createAction<SyteEntry>(ACTION_TYPES.SYTE_OPEN);
/**
 * Takes one SKU or several. The reducer adds them to those already saved.
 */
export const saveOpenedSku = createAction<string | string[]>(ACTION_TYPES.SYTE_SAVE_SKU);
export const resetSyteSelectedSkus = createAction(ACTION_TYPES.SYTE_RESET_SAVED_SKU);
export const receiveSyteSavedSkus = createAction<OfferedProduct[]>(ACTION_TYPES.SYTE_RECEIVE_SAVED_SKUS);
export const receiveOtherStyles = createAction<OfferedProduct[]>(ACTION_TYPES.SYTE_RECEIVE_OTHER_STYLES);

/** Compares filters by reference, so pass an object from `availableFilters` and not a copy. */
const toggled = (filters: SyteFilter[], filter: SyteFilter) =>
  filters.includes(filter) ? filters.filter((other) => other !== filter) : [...filters, filter];

/** Creates a reducer that stores the payload in `field`. */
const take =
  (field: keyof OlderVisualSearch): Cases<OlderVisualSearch>[string] =>
  (state, { payload }) => ({ ...state, [field]: payload });

/** The older slice for visual search. Screens read the slice `ShopSimilar` instead. */
export const syteReducer = createOlderReducer<OlderVisualSearch>(initialState, {
  [ACTION_TYPES.SYTE_POPUP_OPEN_ON_SEARCH]: (state) => ({ ...state, isPopupVisibleOnSearch: true }),
  [ACTION_TYPES.SYTE_POPUP_OPEN_ON_SHOP]: (state) => ({ ...state, isPopupVisibleOnShop: true }),
  [ACTION_TYPES.SYTE_POPUP_CLOSE]: (state) => ({
    ...state,
    isPopupVisibleOnShop: false,
    isPopupVisibleOnSearch: false,
  }),
  // Exactly one of the two picture fields is set after a choice, so the uploaded photo must be
  // cleared together with the change of URL.
  [ACTION_TYPES.SYTE_SIMILAR_SELECT]: (state, { payload }) => ({
    ...state,
    imageUrl: payload,
    uploadedImageUrl: null,
  }),
  [ACTION_TYPES.SYTE_UPLOAD_IMAGE]: (state, { payload }) => ({ ...state, uploadedImageUrl: payload, imageUrl: null }),
  [ACTION_TYPES.SYTE_PRODUCTS_FOUND]: take('productsFound'),
  [ACTION_TYPES.SYTE_PRODUCT_SELECT]: take('selectedProduct'),
  [ACTION_TYPES.SYTE_PRODUCT_SEARCH]: take('searchResults'),
  [ACTION_TYPES.SYTE_INSPIRATION_GALLERY_RECEIVE]: take('inspirationGallery'),
  [ACTION_TYPES.SYTE_FILTERS_INIT]: take('availableFilters'),
  // With the draft [A], toggling B gives [A, B], and toggling A after that gives [B]. The applied
  // filters stay as they are.
  [ACTION_TYPES.SYTE_FILTER_TOGGLE]: (state, { payload }) => ({
    ...state,
    modifiedFilters: toggled(state.modifiedFilters, payload),
  }),
  // Empties only the draft. To remove the applied filters too, dispatch `applyFilters` afterwards,
  // as `copyResults` does.
  [ACTION_TYPES.SYTE_FILTERS_CLEAR_ALL]: (state) => ({ ...state, modifiedFilters: [] }),
  // Both fields now refer to the same array. A later toggle creates a new array for the draft, so
  // it doesn't change the applied filters.
  [ACTION_TYPES.SYTE_FILTERS_APPLY]: (state) => ({ ...state, appliedFilters: state.modifiedFilters }),
  // Drops the toggles made since the last `applyFilters`.
  [ACTION_TYPES.SYTE_FILTERS_RESET]: (state) => ({ ...state, modifiedFilters: state.appliedFilters }),
  [ACTION_TYPES.SYTE_SORT_UPDATE]: take('appliedSort'),
  [ACTION_TYPES.SYTE_START_LOADING]: (state) => ({ ...state, loading: true }),
  [ACTION_TYPES.SYTE_STOP_LOADING]: (state) => ({ ...state, loading: false }),
  [ACTION_TYPES.SYTE_OPEN]: take('event'),
  // `concat` accepts a single string as well as an array, and the set drops repeated SKUs but
  // keeps the first position. For example, ['1', '2'] and the payload ['2', '3'] give ['1', '2',
  // '3'].
  [ACTION_TYPES.SYTE_SAVE_SKU]: (state, { payload }: ReturnType<typeof saveOpenedSku>) => ({
    ...state,
    session_skus: [...new Set(state.session_skus.concat(payload))],
  }),
  // Forgets only the saved SKUs. Products already loaded into `selected_for_you` stay.
  [ACTION_TYPES.SYTE_RESET_SAVED_SKU]: (state) => ({ ...state, session_skus: [] }),
  [ACTION_TYPES.SYTE_RECEIVE_SAVED_SKUS]: take('selected_for_you'),
  [ACTION_TYPES.SYTE_RECEIVE_OTHER_STYLES]: take('similars'),
});
