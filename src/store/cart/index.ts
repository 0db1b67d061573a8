export { addProductToCart } from './changes';
export { fetchUserBaskets, getAllInfoForBasket } from './reading';
export { selectCartBadge, selectCartRows } from './rows';
export { clearErrorState, clearSuccessMessage } from './slice';
