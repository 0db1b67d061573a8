export {
  addGiftCardToCart,
  addProductToCart,
  removeProductFromCart,
  updateCartItem,
  updateProductQuantity,
} from './changes';
export { fetchUserBaskets, getAllInfoForBasket } from './reading';
export { selectCartBadge, selectCartRows, selectIsCartBusy } from './rows';
export { clearErrorState, clearSuccessMessage, takeBasket } from './slice';
export { addPromoCodeToCart, removePromoCodeFromCart, setShippingMethod } from './terms';
