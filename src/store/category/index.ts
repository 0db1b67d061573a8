const category = {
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
};

/** A fixed record under the key of the former category slot; `subCategories` holds what is current. */
export const categoryReducer = (state = category) => state;
