import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import { frCA } from 'date-fns/locale/fr-CA';

import { baseTranslator } from './translator';

if (baseTranslator.locale === 'fr') setDefaultOptions({ locale: frCA });

export { baseTranslator, safeTranslate, type AppLocale } from './translator';
/** The same object: the newer screens know it under this name. */
export const mergedTranslator = baseTranslator;
export { countryTranslator, CountryTrans, useCountryTranslation } from './countryTranslator';
export type { TextKey } from './texts';
export type { CountryTextKey } from './countryTexts';
export type { TextOption } from './rows';
export type { TextValues } from './fillPlaceholders';
