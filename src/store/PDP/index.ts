import { PDPSlice } from './slice';

export { fetchProduct, popProductFromPocket } from './fetchProduct';
export { submitRequestNotification } from './notify';
export { type SelectionPrices, setSelectedPrice } from './prices';
export { fetchOverallReviews } from './requests';
export {
  type OverallReview,
  pageOf,
  PDPSlice,
  type PDPState,
  type ProductPageState,
  type SizeChoice,
  TagScannerState,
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
