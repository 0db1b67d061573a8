export {
  leaveSearch,
  type LeftSearch,
  resumePhotoSearch,
  returnToSearch,
  takePhoto,
  toResultsScreen,
  uploadPhoto,
} from './entries';
export {
  activeFiltersSelector,
  brandFiltersSelector,
  colorFiltersSelector,
  displayResultsSelector,
  filteredResultsCountSelector,
  priceFiltersSelector,
  sizeFiltersSelector,
} from './selectors';
export {
  applyFilter,
  cleanShopSimilar,
  clearAllFilters,
  fetchBoundsByURL,
  fetchInpirationGallery,
  fetchProductOffers,
  resetFilters,
  selectProduct,
  selectSimilarImage,
  toggleFilter,
  updateSort,
} from './slice';
