import { frCA } from 'date-fns/locale/fr-CA';
import { setDefaultOptions } from 'date-fns/setDefaultOptions';

import { readIn } from '@/platform/screenReader';

import { baseTranslator } from './translator';

readIn(baseTranslator.locale);
if (baseTranslator.locale === 'fr') setDefaultOptions({ locale: frCA });

export { type AppLocale, baseTranslator, safeTranslate } from './translator';
/** The same object: the newer screens know it under this name. */
export const mergedTranslator = baseTranslator;
export { CountryTrans, countryTranslator } from './countryTranslator';
export type { TextKey } from './texts';
export type { CountryTextKey } from './countryTexts';
export type { TextOption } from './rows';
export type { TextValues } from './fillPlaceholders';
