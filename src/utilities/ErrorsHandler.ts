import { mergedTranslator, safeTranslate, type TextKey } from '@/localisation';
import { ERROR_CODES } from '@/runtime/errorCodes';

const TEXTS = new Map<unknown, TextKey>([
  [ERROR_CODES.FETCH_CART_ITEMS, 'checkout.errors.fetchCart'],
  [ERROR_CODES.REQUEST_ADD_TO_CART, 'checkout.errors.addItemToCart'],
  [ERROR_CODES.REQUEST_REMOVE_FROM_CART, 'checkout.errors.removeItemFromCart'],
  [ERROR_CODES.REQUEST_QUANTITY_UPDATE, 'checkout.errors.updateItemQuantity'],
  [ERROR_CODES.FETCH_ALL_BASKET_INFO, 'checkout.errors.fetchAllBasketInfo'],
  [ERROR_CODES.FETCH_PRODUCTS_CONTENT, 'checkout.errors.fetchProductsContent'],
  [ERROR_CODES.REQUEST_ADD_GIFT_CARD, 'checkout.errors.addGiftCard'],
  [ERROR_CODES.REQUEST_APPLY_PROMO_CODE, 'checkout.errors.applyPromoCode'],
  [ERROR_CODES.REQUEST_REMOVE_PROMO_CODE, 'checkout.errors.removePromoCode'],
  [ERROR_CODES.REQUEST_ADD_TO_WHISHLIST, 'checkout.errors.moveToWishlist'],
  [ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT, 'checkout.errors.paymentInstrument'],
  [ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT_BASKET, 'checkout.errors.unauthorizedcard'],
  [ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT_SIGNIFYD, 'checkout.errors.signifyd'],
  [ERROR_CODES.PRODUCT_ITEM_NOT_AVAILABLE, 'checkout.errors.productQuantityNotAvailable'],
  [ERROR_CODES.BAG_HAS_CHANGED, 'checkout.errors.bagHasChanged'],
  [ERROR_CODES.DELIVERY_HAS_CHANGED, 'checkout.errors.deliveryHasChanged'],
  [ERROR_CODES.OUTCOME_UNKNOWN, 'checkout.errors.outcomeUnknown'],
  [ERROR_CODES.PAYMENT_HAS_ENDED, 'checkout.errors.paymentHasEnded'],
  [ERROR_CODES.ORDER_NOT_SETTLED, 'checkout.errors.orderNotSettled'],
  [ERROR_CODES.EARLIER_ORDER_CANCELLED, 'checkout.errors.earlierLeftUnpaid'],
]);

/** The message for a refused payment. Some responses contain a text for the customer instead of a code. */
export const interpretPaymentError = (code = ''): string =>
  /\D/.test(code)
    ? mergedTranslator.lookup(`paySafeError.${code}`, { defaultValue: code })
    : safeTranslate(`paySafeError.${code}`, 'paySafeError.9999');

export const ErrorsHandler = {
  /** The message for a failure in the bag or the checkout. */
  interpretErrorForUser: (code: unknown): string => mergedTranslator.t(TEXTS.get(code) ?? 'generalErrors.default'),
};
