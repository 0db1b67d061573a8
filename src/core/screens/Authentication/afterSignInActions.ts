import type { Animated } from 'react-native';

import { popUp } from '@/core/components/motion/popUp';
import type { AppThunk } from '@/store';
import { addProductToCart, skuBeingAddedChanged } from '@/store/cart';
import { submitRequestNotification } from '@/store/PDP';
import { addToWishListAfterLogin } from '@/store/wishlist';

/** Actions of the product page that resume after the sign-in. Wishlist items are kept in the Redux store instead. */
interface AfterSignInActions {
  addingToMyCart?: boolean;
  isNotifyMe?: boolean;
  /** Animates the product page's confirmation of a restock notice, see `popUp`. */
  notifyMe?: Animated.Value;
}

const CONFIRMATION_MS = 4000;

const requestRestockNotice =
  (selectedSkuId: string, notifyMe?: Animated.Value): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const answer = await dispatch(submitRequestNotification(selectedSkuId));
    if (answer?.success && notifyMe) popUp(notifyMe, CONFIRMATION_MS);
  };

/** Disables the product page's button during the request, so that a second press doesn't add the item twice. */
const addToBag =
  (sku: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(skuBeingAddedChanged(sku));
    await dispatch(addProductToCart({ productId: sku, quantity: 1 }));
    dispatch(skuBeingAddedChanged(null));
  };

/** Resumes the actions that were held until the sign-in. Doesn't wait for them: each action reports its own failure. */
export const runHeldActions =
  ({ addingToMyCart, isNotifyMe, notifyMe }: AfterSignInActions): AppThunk =>
  (dispatch, getState) => {
    const { wishlist, PDP } = getState();
    const sku = PDP.selectedSkuId;
    if (wishlist.itemToAddWhenLoggedIn) void dispatch(addToWishListAfterLogin(wishlist.itemToAddWhenLoggedIn));
    if (addingToMyCart && sku) void dispatch(addToBag(sku));
    if (isNotifyMe && sku) void dispatch(requestRestockNotice(sku, notifyMe));
  };
