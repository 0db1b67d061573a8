import { Brands } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { isUSA } from '@/config/country';

import { mergedTranslator } from './translator';

export const Languages = { French: 'fr', English: 'en' } as const;
export type Language = (typeof Languages)[keyof typeof Languages];

export const Locales = { FR_CA: 'fr_CA', EN_CA: 'en_CA', EN_US: 'en_US' } as const;
export type Locale = (typeof Locales)[keyof typeof Locales];

export const SalesforceLocales = { FR_CA: 'fr-CA', EN_CA: 'en-CA', EN_US: 'en-US' } as const;
type SalesforceLocale = (typeof SalesforceLocales)[keyof typeof SalesforceLocales];

/** Locales in the content backend's notation. */
export const BffLocales = { FR_CA: 'FR_CA', EN_CA: 'EN_CA', EN_US: 'EN_US' } as const;

export const UrlLocales = { FR_CA: 'fr-ca', EN_CA: 'ca' } as const;
type UrlLocale = (typeof UrlLocales)[keyof typeof UrlLocales];

export function getLanguage(): Language {
  return mergedTranslator.locale.startsWith(Languages.French) ? Languages.French : Languages.English;
}

export const isLanguage = (language: string): boolean => getLanguage() === language;
export const isFrench = (): boolean => isLanguage(Languages.French);
export const isEnglish = (): boolean => isLanguage(Languages.English);
export const isLocale = (code: string): boolean => mergedTranslator.locale === code;

function localeName(): keyof typeof Locales {
  if (isFrench()) return 'FR_CA';
  return isUSA() ? 'EN_US' : 'EN_CA';
}

export const getLocale = (): Locale => Locales[localeName()];

/** The app's locale in the commerce platform's notation. */
export const getLocaleForSalesforce = (): SalesforceLocale => SalesforceLocales[localeName()];

/** The locale in URLs of the web stores. Builds for the United States use "ca" too. */
export const getLocaleForUrl = (): UrlLocale => (isFrench() ? UrlLocales.FR_CA : UrlLocales.EN_CA);

export const getLocales = (): SalesforceLocale[] => Object.values(SalesforceLocales);

/** The source of a registration or subscription, such as "KST_CA_FR_NEWSLETTER_APP". */
export function getAddSource(kind: string): string {
  const brand = getBuildSetting('APP_NAME') === Brands.Tovrin ? 'TVR' : 'KST';
  const country = isUSA() ? 'US' : isFrench() ? 'CA_FR' : 'CA_EN';
  return [brand, country, kind.toUpperCase(), 'APP'].join('_');
}
