import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { store } from '@/store';

import { inBuild } from '../../../../../scripts/inBuild';
import { SizeChartScreenNew } from './SizeChartScreenNew';

// The chart needs the product page's sheet, which these tests don't render.
jest.mock('@gorhom/bottom-sheet', () => ({ BottomSheetScrollView: 'BottomSheetScrollView' }));

const load = () => ({
  ...(require('./chartPages') as typeof import('./chartPages')),
  ...(require('./sizeTables') as typeof import('./sizeTables')),
});

it.each([
  // chart id, category → first chart and number of charts, for Kestrine and Tovrin
  ['jeans', 'tops', 'Jeans 7', 'Jeans 6'],
  ['kids-SHORTS-tops', '', 'Pants, Shorts, Skirts, Leggings 7', 'Pants, Shorts, Skirts, Leggings 6'],
  ['unknown', 'x_jeans', 'Tops 7', 'Tops 6'],
  ['', 'x_dresses_midi', 'Dresses 7', 'Dresses 6'],
  [undefined, undefined, 'Tops 7', 'Tops 6'],
  ['tops', 'x_unisex_swimwear', 'Unisex 1', 'Unisex 1'],
  ['', 'x_Unisex', 'Tops 7', 'Tops 6'],
  ['', 'x_swimwear_wavelin', 'Wavelin 1', 'Tops 6'],
  ['swim', 'x_swimwear', 'Swimwear 1', 'Swim 6'],
])(
  'finds the chart to open and the number of charts for id "%s", category "%s": %s (Kestrine), %s (Tovrin)',
  (chart, category, ...expected) => {
    const shown = (['kestrine', 'tovrin'] as const).map((brand) => {
      // The categories are in English in every language.
      const { pages, start } = inBuild({ brand, language: 'fr-CA' }, load).getRoutes(chart, category);
      return `${pages[start]?.category} ${pages.length}`;
    });
    expect(shown).toEqual(expected);
  },
);

it.each(['kestrine', 'tovrin'] as const)(
  'the size tables of %s have complete rows and no overlapping sizes',
  (brand) => {
    for (const language of ['en-CA', 'fr-CA']) {
      for (const { tables } of inBuild({ brand, language }, load).getSizeCharts()) {
        for (const { title, columns, additionalColumns, items } of tables) {
          const widths = new Set([columns ?? items[0], ...items].map((row) => row?.length));
          expect([title, widths.size]).toEqual([title, 1]);
          if (additionalColumns)
            expect(additionalColumns.reduce((sum, [, width]) => sum + width, 0)).toBe(columns?.length);
          // The ranges in the last column must ascend without overlapping, so each measurement belongs to one size.
          const measures = items.map((row) => /^(\d+(?:,5)?)(?:-(\d+(?:,5)?))?"$/.exec(row.at(-1) ?? '')?.slice(1));
          const ends = measures.flatMap(
            (ends) => ends?.filter(Boolean).map((end) => Number(end.replace(',', '.'))) ?? [],
          );
          expect([title, ends]).toEqual([title, [...new Set(ends)].sort((one, other) => one - other)]);
        }
      }
    }
  },
);

it.each([
  [
    'kestrine',
    'en-CA',
    [
      'Tops: XXS 31-32" 23,5-24,5" 33,5-34,5" … XL 41-43,5" 33,5-36" 43,5-46"',
      'Tops 00-16: 00 31,5" 24" 34" … 16 44,5" 37" 47"',
      'Jeans: 23 23" 33" … 33 37" 47"',
      'Denim Pull On Pants, Shorts, Skirts: XXS 23,5-24,5" 33,5-34,5" … XL 33,5-36" 43,5-46"',
      'Pants 00-16: 00 24" 34" … 16 37" 47"',
      'Belts: XS-S 00 24 24" … M-L 16 33 37"',
      'Hats: S/M 22" in circumference … O/S 22" to 23" in circumference',
    ],
  ],
  [
    'kestrine',
    'fr-CA',
    [
      'Hauts: TTP 31-32" 23,5-24,5" 33,5-34,5" … TTG 44-47" 36,5-39,5" 46,5-49,5"',
      'Hauts 00-16: 00 31,5" 24" 34" … 16 44,5" 37" 47"',
      'Jeans: 23 23" 33" … 33 37" 47"',
      'Pantalons, Shorts et Jupes en Denim: TTP 23,5-24,5" 33,5-34,5" … TG 33,5-36" 43,5-46"',
      'Ceintures: TP-P 00 24 24" … M-G 16 33 37"',
      'Chapeaux: P/M 22" … T/U 22" à 23"',
    ],
  ],
  [
    'tovrin',
    'en-CA',
    [
      'Tops: XXS 29,5-31" 22-23,5" 32-33,5" … XXL 44-47" 36,5-39,5" 46,5-49,5"',
      'Tops 00-19: 00 30,5" 23" 33" … 19 46,5" 39" 49"',
      'Tops: XS/S 31,5-35" 24-27,5" 34-37,5" … M/L 35,5-40,5" 28-33" 38-43"',
      'Jeans: 00 23" 33" … 19 39" 49"',
      'Belts: S 00 00 23" … L 19 19 39"',
      'Hats: S/M 22" in circumference … O/S 22" to 23" in circumference',
    ],
  ],
  [
    'tovrin',
    'fr-CA',
    [
      'Hauts: TTP 29,5-31" 22-23,5" 32-33,5" … TTG 44-47" 36,5-39,5" 46,5-49,5"',
      'Hauts 00-19: 00 30,5" 23" 33" … 19 46,5" 39" 49"',
      'Hauts: TP/P 31,5-35" 24-27,5" 34-37,5" … M/G 35,5-40,5" 28-33" 38-43"',
      'Jeans: 00 23" 33" … 19 39" 49"',
      'Ceintures: P 00 00 23" … G 19 19 39"',
      'Chapeaux: P/M 22" … T/U 22" à 23"',
    ],
  ],
] as const)('shows the first and last size for tops, jeans and accessories (%s, %s)', (brand, language, tables) => {
  const shown = inBuild({ brand, language }, load)
    .getSizeCharts()
    .filter(({ category }) => ['Tops', 'Jeans', 'Accessories'].includes(category))
    .flatMap((page) => page.tables)
    .map(({ title, items }) => `${title}: ${items[0]!.join(' ')} … ${items.at(-1)!.join(' ')}`);
  // Leave out tights, which are sized by height and weight.
  expect(shown.filter((table) => !table.includes('LBS'))).toEqual(tables);
});

it('returns to the first chart after the last one', async () => {
  await render(
    <Provider store={store}>
      <NavigationContainer>
        <SizeChartScreenNew primaryCategoryId="kst_tops" />
      </NavigationContainer>
    </Provider>,
  );
  const texts = screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));
  expect(texts.slice(0, 5)).toEqual(['Tops', 'Size', 'Bust', 'Waist', 'Hips']);
  expect(texts.slice(texts.indexOf('M')).slice(0, 4)).toEqual(['M', '35,5-37,5"', '28-30"', '38-40"']);
  const title = () => screen.getAllByRole('heading')[0]?.props.children;
  const titles = [title()];
  for (const arrow of ['Previous size chart', 'Next size chart', 'Next size chart']) {
    await fireEvent.press(screen.getByLabelText(arrow));
    titles.push(title());
  }
  expect(titles).toEqual(['Tops', 'Swimwear Sizing', 'Tops', 'Dresses']);
});
