import { getBuildSetting } from '@/config/buildSettings';
import { getCountry, getCurrency } from '@/config/country';
import type { AddressFormRecord, Basket, ShippingMethod } from '@/domain/basket';
import { mergedTranslator } from '@/localisation';
import { getGiftCardsOnBasket, getOrderTotal } from '@/services/cart/basketLines';
import { regionCodeOf } from '@/utilities/regions';

// For the phone's own Apple Pay sheet, without the payment component. No screen opens it.

/** What the sheet shows. Its shape is that of the W3C's payment requests. */
export function applePayRequest(basket: Basket, methods: readonly ShippingMethod[], chosenId?: string) {
  const amount = (value: number) => ({ currency: getCurrency(), value: value.toFixed(2) });
  const sum = (amounts: readonly number[]) => amounts.reduce((total, one) => total + one, 0);
  const discount = sum((basket.order_price_adjustments ?? []).map(({ price }) => price));
  const giftCards = sum(getGiftCardsOnBasket(basket).map((card) => card.amount));
  return {
    methodData: [
      {
        supportedMethods: ['apple-pay'],
        data: {
          merchantIdentifier: getBuildSetting('APPLE_MERCHANT_ID'),
          supportedNetworks: ['visa', 'mastercard', 'amex', 'discover'],
          merchantCapabilities: ['supports3DS'],
          countryCode: getCountry(),
          currencyCode: getCurrency(),
        },
      },
    ],
    paymentDetails: {
      id: basket.basket_id,
      displayItems: [
        { label: mergedTranslator.t('cart.orderSummary.subTotal'), amount: amount(basket.product_sub_total ?? 0) },
        ...(discount
          ? [{ label: mergedTranslator.t('cart.orderSummary.orderDiscount'), amount: amount(discount) }]
          : []),
        { label: mergedTranslator.t('cart.orderSummary.estimatedTaxes'), amount: amount(basket.tax_total ?? 0) },
        {
          label: mergedTranslator.t('cart.orderSummary.estimatedShipping'),
          amount: amount(basket.shipping_total ?? 0),
        },
        ...(giftCards ? [{ label: mergedTranslator.t('cart.orderSummary.giftCard'), amount: amount(-giftCards) }] : []),
      ],
      shippingOptions: methods.map(({ id, name, price = 0, c_estimatedArrivalTime: detail = '' }) => ({
        id,
        label: name,
        amount: { currency: getCurrency(), value: price },
        detail,
        selected: id === chosenId,
      })),
      total: { label: mergedTranslator.t('checkout.payment.applepay.brand'), amount: amount(getOrderTotal(basket)) },
    },
  };
}

/** Lets the sheet mark the field that is wrong. */
export class ApplePayException extends Error {
  readonly type = 'billingAddressInvalid';

  constructor(
    readonly fieldName: 'CNPostalAddressCountryKey' | 'CNPostalAddressStateKey',
    message: string,
  ) {
    super(message);
  }
}

interface ApplePayContact {
  name: { givenName: string; familyName: string };
  postalAddress: { street: string; city: string; state: string; postalCode: string; ISOCountryCode: string };
}

/** The billing address that the customer has chosen in the sheet. */
export function billingAddressOf({ name, postalAddress }: ApplePayContact, phone: string): AddressFormRecord {
  const country = postalAddress.ISOCountryCode.toUpperCase();
  if (country !== 'CA' && country !== 'US') {
    const message = mergedTranslator.t('checkout.payment.applepay.countryError');
    throw new ApplePayException('CNPostalAddressCountryKey', message);
  }
  const state = regionCodeOf(country, postalAddress.state);
  if (!state) {
    throw new ApplePayException('CNPostalAddressStateKey', mergedTranslator.t('checkout.payment.applepay.stateError'));
  }
  const [addressOne = '', addressTwo = ''] = postalAddress.street.split('\n');
  return {
    firstName: name.givenName,
    lastName: name.familyName,
    addressOne,
    addressTwo,
    city: postalAddress.city,
    country,
    state,
    zipcode: postalAddress.postalCode,
    phone,
  };
}
