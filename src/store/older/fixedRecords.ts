// Three slots that hold one record for good: category, search and home are read from today's slots.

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
