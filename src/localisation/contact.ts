import { getBuildSetting } from '@/config/buildSettings';

const setting = (name: string) => getBuildSetting(name) ?? '';

/** URL of a web store without country and language. */
const webStore = (name: string) => setting(name).replace(/\/?\{locale\}.*/, '');

/** The retailer's contact details for use in texts. Taken from the build settings. */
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
 * URLs of a page in the web stores, by language and brand. The file name can differ by brand. Some pages in Canadian
 * French are in a separate folder.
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
