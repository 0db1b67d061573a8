import { PDPSlice } from './slice';

export { fetchProduct, popProductFromPocket } from './fetchProduct';
export { submitRequestNotification } from './notify';
export { setSelectedPrice, type SelectionPrices } from './prices';
export { fetchOverallReviews } from './requests';
export {
  PDPSlice,
  pageOf,
  TagScannerState,
  type OverallReview,
  type PDPState,
  type ProductPageState,
  type SizeChoice,
} from './slice';
export { isOutOfStock, isRestockOptionAvailable } from './stock';
export { validateLocationAccess } from '../upcoming/stores';

export const {
  cleanProduct,
  cleanProductsWithColors,
  cleanSelectSize,
  initialiseIsInWishlist,
  pushInPocket,
  selectLength,
  selectSize,
  setCurrentCarouselIndex,
  setTagScannerState,
  tapOnZoom,
  updateHeartCountOptimisticAndLoader,
  updateLoaderHeartCount,
} = PDPSlice.actions;
