import { applyPromoCode, removePromoCode } from '@/services/cart/baskets';
import { underActivityIndicator } from '@/services/http/activityIndicator';

/** Codes on the bag, as the rewards know them. */
export class LoyaltyService {
  static applyCoupon(basketId: string, code: string) {
    return underActivityIndicator(() => applyPromoCode(basketId, code));
  }

  static removeCoupon(basketId: string, couponItemId: string) {
    return removePromoCode(basketId, couponItemId);
  }
}
