import { isTovrin } from '@/config/brand';
import { isUSA } from '@/config/country';
import { bestLanguage } from '@/platform/device';

import { fillPlaceholders, type TextValues } from './fillPlaceholders';
import { type Column, findNode, groupTexts, isRow, type RowTree, type TextOption, wording } from './rows';
import { type ListKey, type TextKey, texts } from './texts';

export type AppLocale = 'en-CA' | 'en-US' | 'fr';

interface TranslateOptions {
  /** Shown when the key has no text. */
  defaultValue?: string;
  /** Other keys to try, in order, when the key has no text. */
  defaults?: readonly { scope: string }[];
  /** What fills the placeholder of that name. */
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

  /** The text of a key, its placeholders filled. */
  t(key: TextKey, values?: TranslateOptions): string {
    return this.lookup(key, values);
  }

  /** Like `t`, for keys that are put together while the app runs, from a server's code for instance. */
  lookup(key: string, values: TranslateOptions = {}): string {
    const { defaults = [], defaultValue, ...placeholders } = values;
    for (const path of [key, ...defaults.map(({ scope }) => scope)]) {
      const entry = this.entry(path);
      if (typeof entry === 'string') return fillPlaceholders(entry, placeholders as TextValues);
    }
    return defaultValue ?? `[missing "${this.locale}.${key}" translation]`;
  }

  /** The options of a list, in the order in which a form shows them. */
  options(key: ListKey): readonly TextOption[] {
    const entry = this.entry(key);
    return Array.isArray(entry) ? (entry as readonly TextOption[]) : [];
  }

  /** Whatever stands at a key: a text, a list or a whole group. */
  entry(key: string): unknown {
    const node = findNode(this.tree, key);
    if (!node) return undefined;
    const column = COLUMNS[this.locale];
    return isRow(node) ? wording(node, column, isTovrin()) : groupTexts(node, column, isTovrin());
  }
}

/**
 * Reads `texts/`, for most screens; `countryTranslator` reads `countryTexts/`. The locale is settled once,
 * when the app starts.
 */
export const mergedTranslator = new Translator(texts, startLocale());

/**
 * The text of a key, or that of the fallback key when the first has none. Payment failures keep theirs
 * as `text` beside a note.
 */
export function safeTranslate(key: string, fallbackKey: string): string {
  return mergedTranslator.lookup(key, { defaults: [{ scope: `${key}.text` }, { scope: fallbackKey }] });
}
