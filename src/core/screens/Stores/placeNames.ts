import { mergedTranslator } from '@/localisation';

const named = (group: 'selectedCountry' | 'states', code: string) =>
  mergedTranslator.lookup(`storeLocator.${group}.${code}`, { defaultValue: code });

export const countryLabel = (code: string): string => named('selectedCountry', code);

/** Returns the label of a state or province. Some provinces have other abbreviations in French. */
export const stateLabel = (code: string, country: string): string => (country === 'US' ? code : named('states', code));
