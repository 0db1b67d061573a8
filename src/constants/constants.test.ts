import { inBuild } from '../../scripts/inBuild';
import { SIZE_CHARTS } from './sizeCharts';

type Build = Parameters<typeof inBuild>[0];
const urlsOf = (build: Build) => inBuild(build, () => (require('./urls') as typeof import('./urls')).URLS);

test('addresses in the web store follow brand and language', () => {
  const french = urlsOf({ language: 'fr-CA' });
  expect(french.WEB_ROOT).toMatch(/\/web\/kestrine\/fr-ca$/);
  // The text of a page's path brings the locale itself.
  expect(french.PRIVACY).not.toMatch(/fr-ca.*fr-ca/);
  // American builds use the Canadian store's root too.
  expect(urlsOf({ brand: 'tovrin', country: 'us' }).WEB_ROOT).toMatch(/\/web\/tovrin\/ca$/);
});

test('size charts have a cell for each heading, and the same rows in both languages', () => {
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
