import { applyPromoCode, removePromoCode } from '@/services/cart/baskets';
import { underActivityIndicator } from '@/services/http/activityIndicator';

/** Applies rewards to the bag as promo codes, or removes them. Unused: the app calls `addPromoCodeToCart` instead. */
export class LoyaltyService {
  static applyCoupon(basketId: string, code: string) {
    return underActivityIndicator(() => applyPromoCode(basketId, code));
  }

  static removeCoupon(basketId: string, couponItemId: string) {
    return removePromoCode(basketId, couponItemId);
  }
}
