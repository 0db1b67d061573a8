import { applyPromoCode, removePromoCode } from '@/services/cart/baskets';
import { underActivityIndicator } from '@/services/http/activityIndicator';

/** Puts rewards on the bag and takes them off, as promo codes. Nobody calls it: `addPromoCodeToCart` does it today. */
export class LoyaltyService {
  static applyCoupon(basketId: string, code: string) {
    return underActivityIndicator(() => applyPromoCode(basketId, code));
  }

  static removeCoupon(basketId: string, couponItemId: string) {
    return removePromoCode(basketId, couponItemId);
  }
}
