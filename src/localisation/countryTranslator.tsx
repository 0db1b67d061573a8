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
  // Only the whole tag names a table: a device in French of France reads Canadian English here.
  load: 'currentOnly',
  // Whole sentences are handed over as keys by consent texts; ":" and "." in them are punctuation.
  nsSeparator: false,
  interpolation: { escapeValue: false },
  initAsync: false,
});

/** Reads `countryTexts/`, for checkout, addresses and the newer account screens: a world of its own. */
export const countryTranslator = {
  t: (key: CountryTextKey, values?: TextValues): string => countryTranslator.lookup(key, values),
  /** For keys that are put together while the app runs. */
  lookup: (key: string, values: TextValues = {}): string => instance.t(key, values),
  options(key: CountryListKey): readonly TextOption[] {
    const lists = instance.languages.map((tag) => instance.getResource(tag, 'translation', key) as unknown);
    return (lists.find(Array.isArray) as TextOption[] | undefined) ?? [];
  },
};

interface CountryTransProps {
  /** A key, or a ready text whose slots are to be filled. */
  text: string;
  /** Elements for `<0/>`, `<1/>`… or, by name, for `<bold>…</bold>`. */
  components: readonly ReactElement[] | Record<string, ReactElement>;
}

/** A text whose tags become elements: links, bold stretches. Goes inside a `Text`. */
export function CountryTrans({ text, components }: CountryTransProps) {
  return (
    <Trans i18n={instance} i18nKey={text} defaults={text} components={components as Record<string, ReactElement>} />
  );
}
