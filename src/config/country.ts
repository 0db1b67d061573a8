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

/** The build's country. `includes` is needed because test builds add a suffix to their application id. */
export const COUNTRY: Country = US_APPLICATIONS.some((id) => getBuildSetting('APP_ID')?.includes(id))
  ? Countries.USA
  : Countries.Canada;
