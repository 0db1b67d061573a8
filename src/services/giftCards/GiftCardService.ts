import { StorageKeys } from '@/config/storageKeys';
import { BasketPaymentTypes } from '@/constants/payments';
import type { PaymentInstrument } from '@/domain/basket';
import { getItem } from '@/platform/keyValueStore';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { CartService } from '@/services/cart/CartService';

import { requestBalance } from './balance';
import { getGiftCard } from './giftCardProduct';

/** Gift cards as the older generation asks for them. Those that pay are on the bag of `CartService`. */
export class GiftCardService {
  static getGiftCard = getGiftCard;

  static checkBalance = requestBalance;

  /** Resolves with the failure when the shop refuses the card. */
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
