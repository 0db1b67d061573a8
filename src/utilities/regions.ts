import { countryTranslator, type TextOption } from '@/localisation';

import { fold } from './texts';

interface Choice {
  label: string;
  /** Two-letter code. */
  value: string;
}

const toChoice = ({ label, value }: TextOption): Choice => ({ label: label.trim(), value: String(value) });

const optionsOf = (country: string) =>
  countryTranslator.options(country === 'CA' ? 'forms.state.options.CA' : 'forms.state.options.US');

/** Options for provinces (Canada) or states (United States) in forms. */
export const regionsOf = (country: string): Choice[] => optionsOf(country).map(toChoice);

export const isRegionOf = (country: string, code: string): boolean =>
  regionsOf(country).some(({ value }) => value === code);

export const countryChoices = (): Choice[] =>
  countryTranslator.options('checkout.addressScreen.country.options').map(toChoice);

/** The country option with this value, or an empty object. */
export const getCountrySelected = (options: typeof countryTranslator.options, value: string): Partial<TextOption> =>
  options('checkout.addressScreen.country.options').find((country) => country.value === value) ?? {};

/**
 * The code of a province or state. `text` can be the code, the name in the app's language or, for most provinces, the
 * name in the other language.
 */
export const getStateCode = (text: string, countryCode: string): string | null =>
  optionsOf(countryCode)
    .find(
      ({ value, label, alterLabel = '' }) => text && [String(value), label, alterLabel].map(fold).includes(fold(text)),
    )
    ?.value.toString() ?? null;

/** Converts a two-letter country code to three letters. */
export const getISOCountryCode = (code: string): 'USA' | 'CAN' => (code === 'US' ? 'USA' : 'CAN');
