import type { CONSTANTS as Constants } from './index';

const { buildSettings } = jest.requireActual<typeof import('../../config/build.settings')>(
  '../../config/build.settings',
);

/** The constants as the app of one build loads them. */
function load(build: { BRAND: string; COUNTRY: string }, language = 'en'): typeof Constants {
  let constants: typeof Constants | undefined;
  jest.isolateModules(() => {
    Object.assign(globalThis, { __BUILD_SETTINGS__: buildSettings(build) });
    jest.doMock('@/platform/device', () => ({
      ...jest.requireActual<object>('@/platform/device'),
      preferredLanguageTags: () => [`${language}-CA`],
      bestLanguage: () => language,
    }));
    constants = jest.requireActual<{ CONSTANTS: typeof Constants }>('./index').CONSTANTS;
  });
  return constants!;
}

test('addresses in the web store follow brand and language', () => {
  const french = load({ BRAND: 'kestrine', COUNTRY: 'ca' }, 'fr').URLS;
  expect(french.WEB_ROOT).toMatch(/\/web\/kestrine\/fr-ca$/);
  // The text of a page's path brings the locale itself.
  expect(french.PRIVACY).not.toMatch(/fr-ca.*fr-ca/);
  // American builds use the Canadian store's root too.
  expect(load({ BRAND: 'tovrin', COUNTRY: 'us' }).URLS.WEB_ROOT).toMatch(/\/web\/tovrin\/ca$/);
});

test('size charts have a cell for each heading, and the same rows in both languages', () => {
  const { SIZE_CHARTS } = load({ BRAND: 'kestrine', COUNTRY: 'ca' });
  const rows = (chart: keyof typeof SIZE_CHARTS) =>
    SIZE_CHARTS[chart].map(({ categories }) =>
      categories.map(({ columns, items }) => {
        for (const row of items) expect(row).toHaveLength(columns.length || 4);
        return items.length;
      }),
    );
  expect(rows('SIZE_CHART_KESTRINE_fr')).toEqual(rows('SIZE_CHART_KESTRINE_en'));
  expect(rows('SIZE_CHART_TOVRIN_fr')).toEqual(rows('SIZE_CHART_TOVRIN_en'));
});
