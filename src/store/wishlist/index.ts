export {
  addToWishListAfterLogin,
  addWishlistItem,
  moveCartItemToWishlist,
  moveWishlistItemToCart,
  removeProductFromWishlist,
  removeWishlistItem,
  updateWishlistItem,
} from './changes';
export {
  fetchWishlist,
  fetchWishlistCarousel,
  fetchWishlistItems,
  fetchWishlistScreen,
  getPublicUrl,
  updateWishlistProperty,
} from './reading';
export {
  clearErrorMessage,
  handleEditWishlistItemModal,
  openModal,
  openSharePopup,
  resetItems,
  resetItemToAddWhenLoggedIn,
  setItemToAddWhenLoggedIn,
  updatePagination,
  wishlistReducer,
} from './slice';
export {
  getWishlistIdsByItemString,
  heartCounted,
  heartRequest,
  isHeartBusy,
  isHeartFilled,
  itemsInWishlist,
} from './state';
