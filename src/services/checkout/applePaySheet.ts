import { getBuildSetting } from '@/config/buildSettings';
import { getCountry, getCurrency } from '@/config/country';
import type { AddressFormRecord, Basket, ShippingMethod } from '@/domain/basket';
import { mergedTranslator, type TextKey } from '@/localisation';
import { orderSummaryMapper } from '@/services/cart/mappers';
import { getStateCode } from '@/utilities/regions';

// Data for opening the phone's Apple Pay sheet directly, without the payment component. No screen uses this file.

interface ApplePayMethod {
  supportedMethods: string[];
  data: {
    merchantIdentifier: string | undefined;
    supportedNetworks: string[];
    merchantCapabilities: string[];
    countryCode: string;
    currencyCode: string;
  };
}

interface ApplePayOrderLineItem {
  label: string;
  amount: { currency: string; value: string };
}

interface ApplePayShippingLineItem {
  id: string;
  label: string;
  amount: { currency: string; value: number };
  detail: string;
  selected: boolean;
}

interface ApplePayTransaction {
  id: string;
  displayItems: ApplePayOrderLineItem[];
  shippingOptions: ApplePayShippingLineItem[];
  total: ApplePayOrderLineItem;
}

/** Content of the sheet, in the format of the W3C Payment Request API. */
export interface ApplePayOrder {
  methodData: [ApplePayMethod];
  paymentDetails: ApplePayTransaction;
}

const line = (key: TextKey, amount: number): ApplePayOrderLineItem => ({
  label: mergedTranslator.t(key),
  amount: { currency: getCurrency(), value: amount.toFixed(2) },
});

const lineUnlessZero = (key: TextKey, amount: number) => (amount === 0 ? [] : [line(key, amount)]);

export function applePayOrder(basket: Basket, methods: readonly ShippingMethod[], chosenId: string | null) {
  const summary = orderSummaryMapper({ basket });
  const order: ApplePayOrder = {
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
      id: summary.basketId,
      displayItems: [
        line('cart.orderSummary.subTotal', summary.subtotal),
        ...lineUnlessZero('cart.orderSummary.orderDiscount', summary.orderDiscounts),
        line('cart.orderSummary.estimatedTaxes', summary.orderTaxes),
        line('cart.orderSummary.estimatedShipping', summary.shippingAmount),
        ...lineUnlessZero('cart.orderSummary.giftCard', -summary.giftCardsAmount),
      ],
      shippingOptions: methods.map(({ id, name, price = 0, c_estimatedArrivalTime: detail = '' }) => ({
        id,
        label: name,
        amount: { currency: getCurrency(), value: price },
        detail,
        selected: id === chosenId,
      })),
      total: line('checkout.payment.applepay.brand', summary.orderRemainingBalance),
    },
  };
  return order;
}

const ErrorTypes = {
  billingAddressInvalid: 'billingAddressInvalid',
  contactInvalid: 'contactInvalid',
  shippingAddressInvalid: 'shippingAddressInvalid',
  shippingAddressUnserviciable: 'shippingAddressUnserviciable',
} as const;

/** Address fields, by their names in Apple's Contacts framework. */
const ErrorFieldName = {
  CNPostalAddressStreetKey: 'CNPostalAddressStreetKey',
  CNPostalAddressSubLocalityKey: 'CNPostalAddressSubLocalityKey',
  CNPostalAddressCityKey: 'CNPostalAddressCityKey',
  CNPostalAddressSubAdministrativeAreaKey: 'CNPostalAddressSubAdministrativeAreaKey',
  CNPostalAddressStateKey: 'CNPostalAddressStateKey',
  CNPostalAddressPostalCodeKey: 'CNPostalAddressPostalCodeKey',
  CNPostalAddressCountryKey: 'CNPostalAddressCountryKey',
  CNPostalAddressISOCountryCodeKey: 'CNPostalAddressISOCountryCodeKey',
} as const;

/** Names the invalid field, so that the sheet can highlight it. */
export class ApplePayException extends Error {
  constructor(
    readonly type: keyof typeof ErrorTypes,
    readonly fieldName: keyof typeof ErrorFieldName,
    message: string,
  ) {
    super(message);
  }
}

export interface ApplePayContact {
  name: { givenName: string; familyName: string };
  postalAddress: { street: string; city: string; state: string; postalCode: string; ISOCountryCode: string };
}

/** The billing address that the customer has chosen in the sheet. */
export function billingAddressOf({ name, postalAddress }: ApplePayContact, phone: string): AddressFormRecord {
  const country = postalAddress.ISOCountryCode.toUpperCase();
  if (country !== 'CA' && country !== 'US') {
    const message = mergedTranslator.t('checkout.payment.applepay.countryError');
    throw new ApplePayException(ErrorTypes.billingAddressInvalid, ErrorFieldName.CNPostalAddressCountryKey, message);
  }
  const state = getStateCode(postalAddress.state, country);
  if (!state) {
    const message = mergedTranslator.t('checkout.payment.applepay.stateError');
    throw new ApplePayException(ErrorTypes.billingAddressInvalid, ErrorFieldName.CNPostalAddressStateKey, message);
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
