/** The signed-in customer's data. */
export interface PersonalInfo {
  email?: string;
  firstName?: string;
  lastName?: string;
  postalCode?: string;
  birthYear?: number | '';
  birthMonth?: number | '';
  birthDay?: number | '';
  phone?: string;
  smsSubscription: boolean;
}

/** The customer's key at the CRM, kept under "subscriberKey". */
export interface SubscriberKeyRecord {
  CustomerID: string;
  Email: string;
  isPushEnabled?: boolean;
}
