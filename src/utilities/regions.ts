import { countryTranslator, type TextOption } from '@/localisation';

/** Provinces of Canada or states of the United States, as a form offers them. */
export const regionsOf = (country: string): readonly TextOption[] =>
  countryTranslator.options(country === 'CA' ? 'forms.state.options.CA' : 'forms.state.options.US');

export const isRegionOf = (country: string, code: string): boolean =>
  regionsOf(country).some(({ value }) => value === code);
