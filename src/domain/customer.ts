import type { AddressFormRecord } from './basket';

export enum GenderOptions {
  NO_GENDER,
  FEMALE,
  MALE,
  NON_BINARY,
  OTHER,
}

/** The signed-in customer's data. */
export interface PersonalInfo {
  firstName: string;
  lastName: string;
  email: string;
  phone?: string;
  postalCode?: string;
  birthDay?: number | '';
  /** 1 to 12 */
  birthMonth?: number | '';
  birthYear?: number | '';
  gender?: GenderOptions;
  /** Language for letters and e-mails, such as "fr_CA". May differ from the app's language. */
  locale: string;
  /** True if the customer receives text messages from this brand. */
  smsSubscription: boolean;
  /** Phone numbers subscribed to marketing messages. Missing if the customer's record doesn't contain them. */
  SmsSubscriptionNumbers?: string[];
  loyaltyMemberNumber?: string;
}

/** An address of the customer's address book. */
export interface SavedAddress extends AddressFormRecord {
  /** "" if the address isn't saved yet. */
  address_id: string;
  preferred: boolean;
}

/** A payment method that is saved in the customer's account. */
export interface SavedPaymentInstrument {
  payment_instrument_id: string;
  payment_card?: {
    card_type?: string;
    number_last_digits?: string;
    expiration_month?: number;
    expiration_year?: number;
    holder?: string;
  };
  /** JSON text with the payment methods for this customer. The app reads it from the last instrument only. */
  c_adyenPaymentMethods?: string;
}

/** Identifies the customer in the CRM. Stored on the device under "subscriberKey". */
export interface SubscriberKeyRecord {
  CustomerID: string;
  Email: string;
  isPushEnabled?: boolean;
}
