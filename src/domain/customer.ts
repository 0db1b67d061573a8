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
  /** Language of letters and e-mails, such as "fr_CA". The app's own may be another one. */
  locale: string;
  /** Text messages of this brand. */
  smsSubscription: boolean;
  /** Numbers subscribed to marketing messages, if the customer's record tells them. */
  SmsSubscriptionNumbers?: string[];
  loyaltyMemberNumber?: string;
}

/** An address of the customer's address book. */
export interface SavedAddress extends AddressFormRecord {
  /** "" for one that isn't saved yet. */
  address_id: string;
  preferred: boolean;
}

/** A way to pay that the shop keeps for the customer. */
export interface SavedPaymentInstrument {
  payment_instrument_id: string;
  payment_card?: {
    card_type?: string;
    number_last_digits?: string;
    expiration_month?: number;
    expiration_year?: number;
    holder?: string;
  };
  /** JSON text: what the payment component offers this customer. Read from the last instrument only. */
  c_adyenPaymentMethods?: string;
}

/** The customer's key at the CRM, kept under "subscriberKey". */
export interface SubscriberKeyRecord {
  CustomerID: string;
  Email: string;
  isPushEnabled?: boolean;
}
