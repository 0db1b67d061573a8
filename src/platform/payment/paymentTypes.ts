import type { Ref } from 'react';

/** What the component can open: the list of saved cards, a card's form, or one of the other ways to pay. */
export type PaymentComponentName = 'dropin' | 'scheme' | 'paypal' | 'applepay' | 'klarna_account';

export interface PaymentMethod {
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
  /** `value` in minor units; 0 to keep a card without a payment. */
  amount: { currency: string; value: number };
  /** Where a page of another provider sends the customer back to. */
  returnUrl: string;
  locale?: string;
  dropin?: { showPreselectedStoredPaymentMethod?: boolean };
  card?: { showStorePaymentField?: boolean; holderNameRequired?: boolean; supported?: string[] };
  applepay?: { merchantID: string; merchantName: string; allowOnboarding?: boolean };
}

/**
 * What the customer entered, made unreadable by the component. It goes to the shop as it is: never log
 * or keep it.
 */
export interface PaymentData {
  paymentMethod: { type: string; holderName?: string; [field: string]: unknown };
  returnUrl?: string;
  [field: string]: unknown;
}

/** What a customer has typed of a card: all of a new one, or only the security code of a saved one. */
export interface TypedCard {
  /** Digits only. */
  number?: string;
  /** Two digits. */
  expiryMonth?: string;
  /** Four digits. */
  expiryYear?: string;
  securityCode?: string;
}

/** The same as nobody but the payment provider can read it, named as in `PaymentData`. */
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

/** The `errorCode` when the customer has closed the component. */
export const CLOSED_BY_CUSTOMER = 'canceledByShopper';

export interface PaymentError {
  message: string;
  /** Some errors of the phones have none. */
  errorCode?: string;
}

export interface PaymentRequest {
  component: PaymentComponentName;
  configuration: PaymentConfiguration;
  methods: PaymentMethodList;
}

export interface PaymentHandle {
  /** Opens the component. When it can't open, `onError` says so. */
  start(request: PaymentRequest): void;
  /** Closes it and shows how the payment has ended. */
  hide(isSuccess: boolean): void;
}

export interface PaymentComponentProps {
  ref: Ref<PaymentHandle>;
  /** A card's form stays open and busy until `hide`. */
  onSubmit: (data: PaymentData) => void;
  onComplete?: (resultCode: string) => void;
  /** Also when the customer closes it. */
  onError: (error: PaymentError) => void;
}

/** The next step of a payment, such as a page on which the customer confirms it. */
export interface PaymentAction {
  type: string;
  paymentMethodType: string;
  method?: string;
  url?: string;
}
