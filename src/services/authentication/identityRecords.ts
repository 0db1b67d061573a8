import { getBrandForDisplay, isTovrin } from '@/config/brand';
import { COUNTRY } from '@/constants/app';
import type { GenderOptions } from '@/domain/customer';
import { isFrench } from '@/localisation/locale';
import { os } from '@/platform/os';

/** The brand's code at the identity provider and in customer records. */
export const brandCode = () => (isTovrin() ? 'TVR' : 'KST');

export const DEVICE_TYPE = { IOS: 'iOS', ANDROID: 'Android' } as const;
export const deviceName = () => (os === 'android' ? DEVICE_TYPE.ANDROID : DEVICE_TYPE.IOS);

export const languageName = () => (isFrench() ? 'French' : 'English');

/** Where a customer joined the loyalty programme. */
export const EnrollmentChannel = { Mobile: 'Mobile', Store: 'Store' } as const;

/** Response codes of the account check. */
export enum StatusCode {
  STATUS_CODE_USER_EXIST = 200,
  STATUS_CODE_USER_NOT_EXIST = 400,
}

interface ContactRecord {
  Id: string;
  IsVerified__c: boolean;
  SFCC_Customer_Id__c?: string;
  FirstName?: string;
  LastName?: string;
  Email: string;
  /** YYYY-MM-DD */
  Birthdate?: string;
  Gender__c?: GenderOptions;
  MailingPostalCode?: string;
  MobilePhone?: string;
}

interface LoyaltyMembership {
  Id: string;
  MembershipNumber: string;
  ProgramId: string;
  TermsAndConditionsAccepted__c: boolean;
  EnrollmentChannel: string;
  Download_Open_Kestrine_App__c?: unknown;
  Download_Open_Tovrin_App__c?: unknown;
}

export interface ProfileResponse {
  contactRecord?: ContactRecord;
  contactPreferences?: { Id?: string; Brand__c: string; SMS_OptIn__c: boolean }[];
  programMember?: LoyaltyMembership;
  userRecord?: { LanguageLocaleKey?: string };
  Country?: string;
  /** If `logout_required` is set, the customer must sign in again. */
  error?: { logout_required?: boolean };
  /** Phone numbers subscribed to text messages, in international format. */
  data?: { SmsSubscriptionNumbers?: string[] };
}

/** The customer's record at the identity provider. The app stores this record on the device (`StorageKeys.Profile`). */
export interface IdentityUserInfo extends ContactRecord, Pick<ProfileResponse, 'error' | 'data'> {
  loyalty?: LoyaltyMembership;
  UID: string;
  profile: {
    firstName: string;
    lastName: string;
    birthDay: number | '';
    birthMonth: number | '';
    birthYear: number | '';
    gender?: GenderOptions;
    country?: string;
    email: string;
    mailingPostalCode?: string;
    phone?: string;
    locale?: string;
    smsSubscription: boolean;
  };
}

/** Placeholder that the identity provider uses for a missing last name. */
const NO_LAST_NAME = 'Customer';

export function toIdentityUserInfo(
  contact: ContactRecord,
  answer: ProfileResponse,
  userId: string,
  smsSubscription: boolean,
): IdentityUserInfo {
  const [birthYear = '', birthMonth = '', birthDay = ''] = (contact.Birthdate?.split('-') ?? []).map(Number);
  return {
    ...contact,
    error: answer.error,
    data: answer.data,
    loyalty: answer.programMember,
    UID: userId,
    profile: {
      firstName: contact.FirstName ?? '',
      lastName: contact.LastName === NO_LAST_NAME ? '' : (contact.LastName ?? ''),
      birthDay,
      birthMonth,
      birthYear,
      gender: contact.Gender__c,
      country: answer.Country,
      email: contact.Email,
      mailingPostalCode: contact.MailingPostalCode,
      phone: contact.MobilePhone,
      locale: answer.userRecord?.LanguageLocaleKey,
      smsSubscription,
    },
  };
}

/** Response of the check whether an e-mail address has an account. */
export interface UserRecord {
  response_code: number | string;
  isVerified?: boolean;
  termsAndConditionAccepted?: boolean;
  enrollmentChannel?: string;
}

export interface Registration {
  email: string;
  emailSubscribe: boolean;
  password: string;
}

/** Where an account was created. */
export const REGISTER_ACCOUNT_TYPE = { WEB: 'WebAccount', APP: 'AppAccount' } as const;

export const createUserObject = ({ email, emailSubscribe, password }: Registration) => ({
  termsAccepted: true,
  source: 'Identity',
  brand: brandCode(),
  locale: languageName(),
  enrollmentChannel: EnrollmentChannel.Mobile,
  country: COUNTRY,
  emailAddress: email,
  emailSubscribe,
  firstName: '',
  lastName: '',
  phoneNumber: '',
  postalCode: '',
  fromSfcc: true,
  loyaltyRegistrationBrand: getBrandForDisplay(),
  type: REGISTER_ACCOUNT_TYPE.APP,
  device: deviceName(),
  password,
});
export type EnrolmentRecord = ReturnType<typeof createUserObject>;
