import { inBuild } from '../../scripts/inBuild';

it.each([
  [
    { brand: 'kestrine', country: 'ca', language: 'en-CA' },
    ['Kestrine', 'CA', 'CAD', 'en_CA', 'en-CA', 'ca', 'FF_SYTE_KESTRINE_CA'],
  ],
  [
    { brand: 'tovrin', country: 'ca', language: 'fr-FR' },
    ['Tovrin', 'CA', 'CAD', 'fr_CA', 'fr-CA', 'fr-ca', 'FF_SYTE_TOVRIN_CA'],
  ],
  [
    { brand: 'tovrin', country: 'us', language: 'fr-CA' },
    ['Tovrin', 'US', 'USD', 'en_US', 'en-US', 'ca', 'FF_SYTE_TOVRIN_US'],
  ],
] as const)('derives brand, country, currency and locales from build and device %o', (build, answers) => {
  inBuild(build, () => {
    const brand = require('./brand') as typeof import('./brand');
    const country = require('./country') as typeof import('./country');
    const flags = require('./featureFlags') as typeof import('./featureFlags');
    const locale = require('@/localisation/locale') as typeof import('@/localisation/locale');
    expect([
      brand.getBrandForDisplay(),
      country.getCountry(),
      country.getCurrency(),
      locale.getLocale(),
      locale.getLocaleForSalesforce(),
      locale.getLocaleForUrl(),
      flags.SyteFeatureFlag,
    ]).toEqual(answers);
  });
});
