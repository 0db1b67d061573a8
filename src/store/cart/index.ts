export * as CartActions from './cartActions';
export {
  addGiftCardToCart,
  addProductToCart,
  removeProductFromCart,
  updateCartItem,
  updateProductQuantity,
} from './changes';
export { fetchUserBaskets, getAllInfoForBasket } from './reading';
export { leaveStoreSearch, selectIsSearchingStores, setSelectedBopisStore } from './choices';
export { fetchStoresAvailabilityBOPIS, inPickupOrder, toPickupChoice } from './pickup';
export { selectCartBadge, selectCartRows, selectIsCartBusy } from './rows';
export { clearErrorState, clearSuccessMessage, heldSkuChanged, takeBasket } from './slice';
export {
  chooseShippingMethod,
  handleSetShippingAddress,
  handleValidateShippingScreen,
  selectChosenMethod,
  selectOfferedMethods,
} from './shipping';
export { addPromoCodeToCart, removePromoCodeFromCart } from './terms';
