import i18next from 'i18next';
import type { ReactElement, ReactNode } from 'react';
import { I18nextProvider, initReactI18next, Trans, useTranslation } from 'react-i18next';

import { isTovrin } from '@/config/brand';
import { isCanada } from '@/config/country';
import { preferredLanguageTags } from '@/platform/device';

import { countryTexts, type CountryTextKey } from './countryTexts';
import type { TextValues } from './fillPlaceholders';
import { groupTexts, type Column, type TextOption } from './rows';

const table = (column: Column) => ({ translation: groupTexts(countryTexts, column, isTovrin()) });

const instance = i18next.createInstance();
const fallbackLng = isCanada() ? 'en-CA' : 'en-US';

void instance.use(initReactI18next).init({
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

type Translate = (key: CountryTextKey, values?: TextValues) => string;

/** The texts of checkout, addresses and the newer account screens: a world of its own. */
export const countryTranslator = {
  t: ((key, values) => instance.t(key, values ?? {})) as Translate,
  /** For keys that are put together while the app runs. */
  lookup: (key: string, values?: TextValues): string => instance.t(key, values ?? {}),
  options(key: string): readonly TextOption[] {
    const list: unknown = instance.t(key, { returnObjects: true });
    return Array.isArray(list) ? (list as TextOption[]) : [];
  },
};

export function useCountryTranslation(): typeof countryTranslator {
  useTranslation(undefined, { i18n: instance });
  return countryTranslator;
}

interface CountryTransProps {
  /** A key, or a ready text whose slots are to be filled. */
  text: string;
  /** Elements for `<0/>`, `<1/>`… or, by name, for `<bold>…</bold>`. */
  components: readonly ReactElement[] | Record<string, ReactElement>;
  values?: TextValues;
}

/** A text whose tags become elements: links, bold stretches. Goes inside a `Text`. */
export function CountryTrans({ text, components, values }: CountryTransProps) {
  return (
    <Trans
      i18n={instance}
      i18nKey={text}
      defaults={text}
      components={components as Record<string, ReactElement>}
      values={values}
    />
  );
}

export function CountryTextsProvider({ children }: { children: ReactNode }) {
  return <I18nextProvider i18n={instance}>{children}</I18nextProvider>;
}
