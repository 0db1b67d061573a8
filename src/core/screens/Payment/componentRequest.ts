import { getBuildSetting } from '@/config/buildSettings';
import { getCountry, getCurrency } from '@/config/country';
import { getSetting } from '@/config/remoteConfig';
import { PaymentMethodTypes, PaymentTypes } from '@/constants/payments';
import type { PaymentMethodId } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import type { PaymentComponentName, PaymentConfiguration, PaymentRequest } from '@/platform/payment/paymentTypes';
import { ReturnURLs } from '@/services/checkout/returnUrls';
import type { RootState } from '@/store';
import { paymentMethods, selectBill } from '@/store/checkout';

const COMPONENTS: Record<PaymentMethodId, Exclude<PaymentComponentName, 'dropin'>> = {
  [PaymentTypes.CreditCard]: PaymentMethodTypes.CreditCard,
  [PaymentTypes.PayPal]: PaymentMethodTypes.PayPal,
  [PaymentTypes.Multipay]: PaymentMethodTypes.Multipay,
  [PaymentTypes.ApplePay]: PaymentMethodTypes.ApplePay,
};

function getAdyenConfiguration(state: RootState, supported: string[]): PaymentConfiguration {
  const { basket } = state.cartNew;
  return {
    environment: getSetting('ADYEN_ENVIRONMENT'),
    clientKey: getSetting('ADYEN_CLIENT_KEY'),
    // The shop may omit the shipping address.
    countryCode: basket.shipments?.[0]?.shipping_address?.country_code || getCountry(),
    amount: { currency: basket.currency || getCurrency(), value: selectBill(state).toPay },
    returnUrl: ReturnURLs.KLARNA,
    locale: mergedTranslator.locale,
    dropin: { showPreselectedStoredPaymentMethod: false },
    card: { showStorePaymentField: false, holderNameRequired: true, supported },
    applepay: {
      merchantID: getSetting('APPLE_MERCHANT_ID'),
      merchantName: getSetting('APPLE_PAY_MERCHANT_NAME'),
      allowOnboarding: true,
    },
  };
}

/** Returns the request that opens the payment component for a payment method. */
export function componentRequest(state: RootState, method: PaymentMethodId): PaymentRequest {
  const type = COMPONENTS[method];
  const offered = paymentMethods(state);
  const ofThisWay = (offered.paymentMethods ?? []).filter((one) => one.type === type);
  const saved = (offered.storedPaymentMethods ?? []).filter((one) => one.type === type);
  return {
    component: type === PaymentMethodTypes.CreditCard && saved.length ? 'dropin' : type,
    configuration: getAdyenConfiguration(state, ofThisWay[0]?.brands ?? []),
    methods: { paymentMethods: ofThisWay, ...(saved.length ? { storedPaymentMethods: saved } : {}) },
  };
}

/**
 * Returns the request for saving a card without a payment. Country, currency and return URL are the same in every
 * build.
 */
export function cardEntryRequest(state: RootState): PaymentRequest {
  const { paymentMethods: ofThisWay = [] } = paymentMethods(state);
  return {
    component: PaymentMethodTypes.CreditCard,
    configuration: {
      environment: getBuildSetting('ADYEN_ENVIRONMENT') ?? '',
      clientKey: getBuildSetting('ADYEN_CLIENT_KEY') ?? '',
      countryCode: 'CA',
      amount: { currency: 'CAD', value: 0 },
      returnUrl: 'kestrine://payment',
      locale: mergedTranslator.locale,
      dropin: { showPreselectedStoredPaymentMethod: false },
      card: { showStorePaymentField: false, holderNameRequired: true },
    },
    methods: { paymentMethods: ofThisWay.filter(({ type }) => type === PaymentMethodTypes.CreditCard) },
  };
}
