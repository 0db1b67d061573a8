import type { TextKey } from '@/localisation';
import type { RootState } from '@/store';
import { productsContent } from '@/store/cart';
import { selectGiftCardsAmount, selectOrderTotal } from '@/store/checkout';

/** Smallest and largest amount for Klarna in dollars, both inclusive. */
const LEAST = 35;
const MOST = 1500;

/** Returns the error text if the bag can't be paid with Klarna. */
export function klarnaBlockReason(state: RootState): TextKey | undefined {
  const goods = state.cartNew.basket.c_merchandizeTotalGrossPrice ?? 0;
  const giftCards = selectGiftCardsAmount(state);
  const amount = goods || Math.round(selectOrderTotal(state) * 100) / 100;
  if (productsContent(state).some(({ isGiftCard }) => isGiftCard)) return 'checkout.errors.giftCardPurchaseError';
  if (amount < LEAST || amount > MOST) return 'checkout.errors.klarnaError';
  // Klarna can only be combined with gift cards if their amount equals the price of the products.
  if (giftCards > 0 && giftCards !== goods) return 'checkout.errors.giftCardError';
  return undefined;
}
