import { getBuildSetting } from './buildSettings';

export const Countries = { Canada: 'CA', USA: 'US' } as const;
export type Country = (typeof Countries)[keyof typeof Countries];

export const CountriesCompleteName = { Canada: 'Canada', USA: 'United States' } as const;

export const Currencies = { USD: 'USD', CAD: 'CAD' } as const;
export type Currency = (typeof Currencies)[keyof typeof Currencies];

export function getCountry(): Country {
  return getBuildSetting('APP_ID')?.includes('.us') ? Countries.USA : Countries.Canada;
}

export const isCountry = (code: string): boolean => getCountry() === code;
export const isCanada = (): boolean => isCountry(Countries.Canada);
export const isUSA = (): boolean => isCountry(Countries.USA);

export function getCurrency(): Currency {
  return isCanada() ? Currencies.CAD : Currencies.USD;
}

const US_APPLICATIONS = ['com.ostrell.tovrin.us', 'com.ostrell.kestrine.us'];

/** Country of an application id. Test builds add a suffix to the id, so it is looked for anywhere. */
export function countryOfApplication(applicationId: string): Country {
  return US_APPLICATIONS.some((id) => applicationId.includes(id)) ? Countries.USA : Countries.Canada;
}

/** The country in constants, flag names and requests: only the two applications for the US count. */
export const COUNTRY = countryOfApplication(getBuildSetting('APP_ID') ?? '');
