import { countryTranslator, type TextOption } from '@/localisation';

interface Choice {
  label: string;
  /** Two letters. */
  value: string;
}

const toChoice = ({ label, value }: TextOption): Choice => ({ label: label.trim(), value: String(value) });

/** Provinces of Canada or states of the United States, as a form offers them. */
export const regionsOf = (country: string): Choice[] =>
  countryTranslator.options(country === 'CA' ? 'forms.state.options.CA' : 'forms.state.options.US').map(toChoice);

export const isRegionOf = (country: string, code: string): boolean =>
  regionsOf(country).some(({ value }) => value === code);

export const countryChoices = (): Choice[] =>
  countryTranslator.options('checkout.addressScreen.country.options').map(toChoice);
