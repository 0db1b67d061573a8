const search = {
  isFetching: false,
  didInvalidate: false,
  previousSearchTerm: null,
  searchTerm: null,
  tabItems: {},
  emptyResult: false,
  active: 0,
};

/** A fixed record under the key of the former search slot; `PLP` holds what is current. */
export const searchReducer = (state = search) => state;
