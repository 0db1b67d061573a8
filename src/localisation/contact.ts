import { getBuildSetting } from '@/config/buildSettings';

const setting = (name: string) => getBuildSetting(name) ?? '';

/** What texts say about how to reach the retailer. The values come with the build. */
export const contact = {
  phoneCanada: setting('CUSTOMER_SERVICE_PHONE_CA'),
  phoneUnitedStates: setting('CUSTOMER_SERVICE_PHONE_US'),
  emailKestrine: setting('CUSTOMER_SERVICE_EMAIL_KESTRINE'),
  emailTovrin: setting('CUSTOMER_SERVICE_EMAIL_TOVRIN'),
  siteKestrine: setting('PUBLIC_SITE_KESTRINE'),
  siteTovrin: setting('PUBLIC_SITE_TOVRIN'),
};
