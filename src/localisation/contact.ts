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

/**
 * The address of a page of the brand's web store for each table. Pages are named per brand and, in
 * Canadian French, sometimes stand in a folder of their own.
 */
export function storePage(kestrine: string, tovrin = kestrine, frenchFolder = '') {
  const address = (site: string, country: string, page: string) => `${site}/${country}/${page}`;
  return {
    en: address(contact.siteKestrine, 'ca', kestrine),
    enUS: address(contact.siteKestrine, 'us', kestrine),
    fr: address(contact.siteKestrine, 'fr-ca', frenchFolder + kestrine),
    enTovrin: address(contact.siteTovrin, 'ca', tovrin),
    enUSTovrin: address(contact.siteTovrin, 'us', tovrin),
    frTovrin: address(contact.siteTovrin, 'fr-ca', frenchFolder + tovrin),
  };
}
