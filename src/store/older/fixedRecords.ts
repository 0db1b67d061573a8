import { ACTIONS } from '@/constants/actions';

import { makeActionCreator } from './actionCreator';

// Three slices that never change. Read category, search and home content from the current slices.

const always =
  <State>(record: State) =>
  () =>
    record;

export const categoryReducer = always({
  topCategoryId: '',
  topCategoryName: '',
  activeCategoryIndex: 0,
  selectProduct: null,
  categories: [],
  isTopLevelCategory: false,
  showFilteredProducts: false,
  page: 0,
  showSpinner: false,
  isFetching: false,
  filtersByCategory: {},
  mainCategories: [],
});

export const searchReducer = always({
  isFetching: false,
  didInvalidate: false,
  previousSearchTerm: null,
  searchTerm: null,
  tabItems: {},
  emptyResult: false,
  active: 0,
});

export const ShopHomeReducer = always({
  isFetching: false,
  carousel: [],
  guestCarousel: [],
  fullPanel: [],
  halfPanel: [],
  videoPanel: [],
  footer: [],
  allCategoryIds: [],
  panels: [],
  banner: {},
  heroImageSelected: '',
});

// Actions of these slices. They have no effect. Some have no callers, but are kept on purpose.
export const receiveFilteredCategory = makeActionCreator(ACTIONS.RECEIVE_FILTERED_CATEGORY);
export const clearFilter = makeActionCreator(ACTIONS.CLEAR_FILTER);
export const resetFilter = makeActionCreator(ACTIONS.RESET_FILTER);
export const filterFinish = makeActionCreator(ACTIONS.FILTER_FINISH);
export const requestSearchResults = makeActionCreator(ACTIONS.REQUEST_SEARCH_RESULTS);
