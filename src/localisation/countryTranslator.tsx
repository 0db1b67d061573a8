import { createInstance } from 'i18next';
import type { ReactElement } from 'react';
import { Trans } from 'react-i18next';

import { isTovrin } from '@/config/brand';
import { isCanada } from '@/config/country';
import { preferredLanguageTags } from '@/platform/device';

import { type CountryListKey, type CountryTextKey, countryTexts } from './countryTexts';
import type { TextValues } from './fillPlaceholders';
import { type Column, groupTexts, type TextOption } from './rows';

const table = (column: Column) => ({ translation: groupTexts(countryTexts, column, isTovrin()) });

const instance = createInstance();
const fallbackLng = isCanada() ? 'en-CA' : 'en-US';

void instance.init({
  resources: isCanada() ? { 'en-CA': table('en'), 'fr-CA': table('fr') } : { 'en-US': table('enUS') },
  lng: preferredLanguageTags()[0] ?? 'en-CA',
  fallbackLng,
  // Match complete language tags only. French texts exist only for fr-CA: a device set to fr-FR gets Canadian English.
  load: 'currentOnly',
  // `CountryTrans` can pass whole sentences as keys, in which ":" is punctuation and not a separator.
  nsSeparator: false,
  interpolation: { escapeValue: false },
  initAsync: false,
});

/**
 * Reads `countryTexts/`, which contains many texts of the bag, checkout, address book and wishlist. Add new texts to
 * `texts/`, which `mergedTranslator` reads.
 */
export const countryTranslator = {
  t: (key: CountryTextKey, values?: TextValues): string => countryTranslator.lookup(key, values),
  /** Use this for keys that are built at run time and therefore can't be type-checked. */
  lookup: (key: string, values: TextValues = {}): string => instance.t(key, values),
  options(key: CountryListKey): readonly TextOption[] {
    const lists = instance.languages.map((tag) => instance.getResource(tag, 'translation', key) as unknown);
    return (lists.find(Array.isArray) as TextOption[] | undefined) ?? [];
  },
};

/** Returns the translator for a view. The language doesn't change while the app runs. */
export const useCountryTranslation = () => countryTranslator;

interface CountryTransProps {
  /** A key, or a complete text with tags. */
  text: string;
  /**
   * Elements that replace the tags: an array for `<0/>`, `<1/>`…, or an object for named tags such as
   * `<bold>…</bold>`.
   */
  components: readonly ReactElement[] | Record<string, ReactElement>;
}

/** Replaces tags in a text by elements, such as links or bold text. Use it inside a `Text`. */
export function CountryTrans({ text, components }: CountryTransProps) {
  return (
    <Trans i18n={instance} i18nKey={text} defaults={text} components={components as Record<string, ReactElement>} />
  );
}
