import { isTovrin } from '@/config/brand';
import { isUSA } from '@/config/country';
import { bestLanguage } from '@/platform/device';

import { fillPlaceholders, type TextValues } from './fillPlaceholders';
import { type Column, findNode, groupTexts, isRow, type RowTree, type TextOption, wording } from './rows';
import { type ListKey, type TextKey, texts } from './texts';

type AppLocale = 'en-CA' | 'en-US' | 'fr';

interface TranslateOptions {
  /** Returned if neither the key nor `defaults` have a text. */
  defaultValue?: string;
  /** Further keys to try in this order if the key has no text. */
  defaults?: readonly { scope: string }[];
  /** All other fields are values of the placeholders with the same name. */
  [name: string]: TextValues[string] | readonly { scope: string }[];
}

const COLUMNS: Record<AppLocale, Column> = { 'en-CA': 'en', 'en-US': 'enUS', fr: 'fr' };

function startLocale(): AppLocale {
  if (isUSA()) return 'en-US';
  return bestLanguage(['en', 'en-US', 'en-CA', 'fr']) === 'fr' ? 'fr' : 'en-CA';
}

export class Translator {
  constructor(
    private readonly tree: RowTree,
    public locale: AppLocale,
  ) {}

  /** The text of a key, with placeholders replaced. */
  t(key: TextKey, values?: TranslateOptions): string {
    return this.lookup(key, values);
  }

  /** Like `t`, for keys that are built at run time, for example from an error code. */
  lookup(key: string, values: TranslateOptions = {}): string {
    const { defaults = [], defaultValue, ...placeholders } = values;
    for (const path of [key, ...defaults.map(({ scope }) => scope)]) {
      const entry = this.entry(path);
      if (typeof entry === 'string') return fillPlaceholders(entry, placeholders as TextValues);
    }
    return defaultValue ?? `[missing "${this.locale}.${key}" translation]`;
  }

  /** The options of a list, in display order. */
  options(key: ListKey): readonly TextOption[] {
    const entry = this.entry(key);
    return Array.isArray(entry) ? (entry as readonly TextOption[]) : [];
  }

  /** The value of a key: a text, an option list or a group. */
  entry(key: string): unknown {
    const node = findNode(this.tree, key);
    if (!node) return undefined;
    const column = COLUMNS[this.locale];
    return isRow(node) ? wording(node, column, isTovrin()) : groupTexts(node, column, isTovrin());
  }
}

/**
 * Reads `texts/`, which contains the texts of most screens. `countryTranslator` reads the other texts. The locale is
 * fixed at launch.
 */
export const mergedTranslator = new Translator(texts, startLocale());

/**
 * Returns the text of `key`, or of `fallbackKey` if `key` has no text. If `key` is a group, such as most entries of
 * `paySafeError`, returns the group's `text`.
 */
export function safeTranslate(key: string, fallbackKey: string): string {
  return mergedTranslator.lookup(key, { defaults: [{ scope: `${key}.text` }, { scope: fallbackKey }] });
}
