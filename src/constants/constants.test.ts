import { inBuild } from '../../scripts/inBuild';
import { SIZE_CHARTS } from './sizeCharts';

type Build = Parameters<typeof inBuild>[0];
const urlsOf = (build: Build) => inBuild(build, () => (require('./urls') as typeof import('./urls')).URLS);

test('web store URLs depend on brand and language', () => {
  const french = urlsOf({ language: 'fr-CA' });
  expect(french.WEB_ROOT).toMatch(/\/web\/kestrine\/fr-ca$/);
  // The locale must not be added again: the translated path already contains it.
  expect(french.PRIVACY).not.toMatch(/fr-ca.*fr-ca/);
  // Builds for the United States use the Canadian store's URL too.
  expect(urlsOf({ brand: 'tovrin', country: 'us' }).WEB_ROOT).toMatch(/\/web\/tovrin\/ca$/);
});

test('size charts have one cell per heading and the same number of rows in both languages', () => {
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
