export {
  addGiftCardToCart,
  addProductToCart,
  bagViewed,
  removeProductFromCart,
  updateCartItem,
  updateProductQuantity,
} from './changes';
export { fetchUserBaskets, getAllInfoForBasket, refreshBag } from './reading';
export { cartBadge, productsContent, selectIsBagKnown, selectIsCartBusy } from './rows';
export { clearErrorState, clearSuccessMessage, skuBeingAddedChanged, takeBasket } from './slice';
export { addPromoCodeToCart, removePromoCodeFromCart } from './promoCodes';
