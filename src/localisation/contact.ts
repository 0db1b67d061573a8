import { getBuildSetting } from '@/config/buildSettings';

const setting = (name: string) => getBuildSetting(name) ?? '';

/** The address of a web store up to the place where it names country and language. */
const webStore = (name: string) => setting(name).replace(/\/?\{locale\}.*/, '');

/** What texts say about how to reach the retailer. The values come with the build. */
export const contact = {
  phoneCanada: setting('CUSTOMER_SERVICE_PHONE_CA'),
  phoneUnitedStates: setting('CUSTOMER_SERVICE_PHONE_US'),
  emailKestrine: setting('CUSTOMER_SERVICE_EMAIL_KESTRINE'),
  emailTovrin: setting('CUSTOMER_SERVICE_EMAIL_TOVRIN'),
  siteKestrine: webStore('MOBILE_STORE_KESTRINE'),
  siteTovrin: webStore('MOBILE_STORE_TOVRIN'),
  makerStreet: setting('MAKER_STREET'),
  makerTown: setting('MAKER_TOWN'),
  smsTermsCanada: setting('SMS_TERMS_CA'),
  smsTermsFrench: setting('SMS_TERMS_CA_FR'),
  smsTermsUnitedStates: setting('SMS_TERMS_US'),
  smsPrivacyUnitedStates: setting('SMS_PRIVACY_US'),
};
