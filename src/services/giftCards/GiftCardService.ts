import { StorageKeys } from '@/config/storageKeys';
import { BasketPaymentTypes } from '@/constants/payments';
import type { PaymentInstrument } from '@/domain/basket';
import { getItem } from '@/platform/keyValueStore';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { CartService } from '@/services/cart/CartService';

import { requestBalance } from './balance';
import { getGiftCard } from './giftCardProduct';

/** Gift card requests of the older slices (`store/older/`). */
export class GiftCardService {
  static getGiftCard = getGiftCard;

  static checkBalance = requestBalance;

  /** Applies a gift card to the bag. Doesn't reject when the shop refuses the card: resolves with the error instead. */
  static applyGiftCard(giftCertificateCode: string, c_sxPin: string) {
    const paymentMethodId = BasketPaymentTypes.GiftCard;
    return CartService.addPaymentInstrument({ giftCertificateCode, c_sxPin, paymentMethodId });
  }

  static removeGiftCard(paymentInstrumentId: string) {
    return CartService.removePaymentInstrument(paymentInstrumentId);
  }

  static async getGiftCardList(): Promise<PaymentInstrument[]> {
    const customerId = (await getItem(StorageKeys.OCAPICustomerId)) ?? '';
    return getGiftCardsOnBasket(await CartService.get(customerId));
  }
}
