import { frCA } from 'date-fns/locale/fr-CA';
import { setDefaultOptions } from 'date-fns/setDefaultOptions';

import { setPageLanguage } from '@/platform/screenReader';

import { mergedTranslator } from './translator';

setPageLanguage(mergedTranslator.locale);
if (mergedTranslator.locale === 'fr') setDefaultOptions({ locale: frCA });

// `baseTranslator` is an older name of `mergedTranslator`. Don't use it in new code.
export { mergedTranslator as baseTranslator, mergedTranslator, safeTranslate } from './translator';
export { CountryTrans, countryTranslator, useCountryTranslation } from './countryTranslator';
export type { TextKey } from './texts';
export type { CountryTextKey } from './countryTexts';
export type { TextOption } from './rows';
