import { countryTranslator, type TextOption } from '@/localisation';

interface Choice {
  label: string;
  /** Two letters. */
  value: string;
}

const toChoice = ({ label, value }: TextOption): Choice => ({ label: label.trim(), value: String(value) });

const optionsOf = (country: string) =>
  countryTranslator.options(country === 'CA' ? 'forms.state.options.CA' : 'forms.state.options.US');

/** Provinces of Canada or states of the United States, as a form offers them. */
export const regionsOf = (country: string): Choice[] => optionsOf(country).map(toChoice);

export const isRegionOf = (country: string, code: string): boolean =>
  regionsOf(country).some(({ value }) => value === code);

export const countryChoices = (): Choice[] =>
  countryTranslator.options('checkout.addressScreen.country.options').map(toChoice);

/** The country that a form offers under the value; an empty record when it offers none. */
export const getCountrySelected = (options: typeof countryTranslator.options, value: string): Partial<TextOption> =>
  options('checkout.addressScreen.country.options').find((country) => country.value === value) ?? {};

const fold = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').trim().toLowerCase();

/** The code of a province or state that is given by its code or by its name in either language. */
export const getStateCode = (text: string, countryCode: string): string | null =>
  optionsOf(countryCode)
    .find(
      ({ value, label, alterLabel = '' }) => text && [String(value), label, alterLabel].map(fold).includes(fold(text)),
    )
    ?.value.toString() ?? null;

/** Three letters instead of two. */
export const getISOCountryCode = (code: string): 'USA' | 'CAN' => (code === 'US' ? 'USA' : 'CAN');
