import type { Ref } from 'react';

/** The forms that the component can open. `dropin` lists the saved cards first; `scheme` is the form for a new card. */
export type PaymentComponentName = 'dropin' | 'scheme' | 'paypal' | 'applepay' | 'klarna_account';

interface PaymentMethod {
  type: string;
  name: string;
  brands?: string[];
  configuration?: object;
}

export interface StoredPaymentMethod extends PaymentMethod {
  id: string;
  brand?: string;
  lastFour?: string;
  expiryMonth?: string;
  expiryYear?: string;
  holderName?: string;
  supportedShopperInteractions: string[];
}

export interface PaymentMethodList {
  paymentMethods: PaymentMethod[];
  storedPaymentMethods?: StoredPaymentMethod[];
}

export interface PaymentConfiguration {
  environment: string;
  clientKey: string;
  countryCode: string;
  /** `value` is in minor units. Use 0 to save a card without a payment. */
  amount: { currency: string; value: number };
  /** The address that brings the customer back to the app from a payment page, such as PayPal's. */
  returnUrl: string;
  locale?: string;
  dropin?: { showPreselectedStoredPaymentMethod?: boolean };
  card?: { showStorePaymentField?: boolean; holderNameRequired?: boolean; supported?: string[] };
  applepay?: { merchantID: string; merchantName: string; allowOnboarding?: boolean };
}

/** The customer's input, encrypted by the component. Pass it to the shop unchanged. Never log or store it. */
export interface PaymentData {
  paymentMethod: { type: string; holderName?: string; [field: string]: unknown };
  returnUrl?: string;
  [field: string]: unknown;
}

/** The card data that a customer has typed: all of a new card, or only the security code of a saved one. */
export interface TypedCard {
  /** Digits only. */
  number?: string;
  /** Two digits. */
  expiryMonth?: string;
  /** Four digits. */
  expiryYear?: string;
  securityCode?: string;
}

/** The card data after encryption, which only the payment provider can read. Fields are named as in `PaymentData`. */
export interface EncryptedCard {
  encryptedCardNumber?: string;
  encryptedExpiryMonth?: string;
  encryptedExpiryYear?: string;
  encryptedSecurityCode?: string;
}

export interface EncryptionOptions {
  environment: string;
  /** Called on phones only: the browser's test cards need no key. */
  getPublicKey: () => Promise<string>;
}

/** The `errorCode` of the error that is reported when the customer closes the component. */
export const CLOSED_BY_CUSTOMER = 'canceledByShopper';

export interface PaymentError {
  message: string;
  /** Phones report some errors without a code. */
  errorCode?: string;
}

export interface PaymentRequest {
  component: PaymentComponentName;
  configuration: PaymentConfiguration;
  methods: PaymentMethodList;
}

export interface PaymentHandle {
  /** Opens the component. Calls `onError` if this isn't possible. */
  start(request: PaymentRequest): void;
  /** Closes the component and shows whether the payment succeeded. */
  hide(isSuccess: boolean): void;
}

export interface PaymentComponentProps {
  ref: Ref<PaymentHandle>;
  /** Called when the customer submits the data. A card form stays open and busy until `hide` is called. */
  onSubmit: (data: PaymentData) => void;
  onComplete?: (resultCode: string) => void;
  /** Also called when the customer closes the component. */
  onError: (error: PaymentError) => void;
}

/** The next step of a payment, such as a page on which the customer confirms the payment. */
export interface PaymentAction {
  type: string;
  paymentMethodType: string;
  method?: string;
  url?: string;
}
