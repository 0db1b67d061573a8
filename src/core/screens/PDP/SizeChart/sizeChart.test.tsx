import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { store } from '@/store';

import { inBuild } from '../../../../../scripts/inBuild';
import { SizeChartScreenNew } from './SizeChartScreenNew';

// The sheet around the chart is the product page's.
jest.mock('@gorhom/bottom-sheet', () => ({ BottomSheetScrollView: 'BottomSheetScrollView' }));

const load = () => ({
  ...(require('./chartPages') as typeof import('./chartPages')),
  ...(require('./sizeTables') as typeof import('./sizeTables')),
});

it.each([
  // chart id, category → chart shown first by Kestrine and Tovrin, with the number of charts to leaf through
  ['jeans', 'tops', 'Jeans 7', 'Jeans 6'],
  ['kids-SHORTS-tops', '', 'Pants, Shorts, Skirts, Leggings 7', 'Pants, Shorts, Skirts, Leggings 6'],
  ['unknown', 'x_jeans', 'Tops 7', 'Tops 6'],
  ['', 'x_dresses_midi', 'Dresses 7', 'Dresses 6'],
  [undefined, undefined, 'Tops 7', 'Tops 6'],
  ['tops', 'x_unisex_swimwear', 'Unisex 1', 'Unisex 1'],
  ['', 'x_Unisex', 'Tops 7', 'Tops 6'],
  ['', 'x_swimwear_wavelin', 'Wavelin 1', 'Tops 6'],
  ['swim', 'x_swimwear', 'Swimwear 1', 'Swim 6'],
])('for chart "%s" of category "%s" shows %s, %s', (chart, category, ...expected) => {
  const shown = (['kestrine', 'tovrin'] as const).map((brand) => {
    // The categories are in English in every language.
    const { pages, start } = inBuild({ brand, language: 'fr-CA' }, load).getRoutes(chart, category);
    return `${pages[start]?.category} ${pages.length}`;
  });
  expect(shown).toEqual(expected);
});

it.each(['kestrine', 'tovrin'] as const)('a customer of %s finds her size by every table', (brand) => {
  for (const language of ['en-CA', 'fr-CA']) {
    for (const { tables } of inBuild({ brand, language }, load).getSizeCharts()) {
      for (const { title, columns, additionalColumns, items } of tables) {
        const widths = new Set([columns ?? items[0], ...items].map((row) => row?.length));
        expect([title, widths.size]).toEqual([title, 1]);
        if (additionalColumns)
          expect(additionalColumns.reduce((sum, [, width]) => sum + width, 0)).toBe(columns?.length);
        // Each measure grows from size to size, without one that fits two.
        const measures = items.map((row) => /^(\d+(?:,5)?)(?:-(\d+(?:,5)?))?"$/.exec(row.at(-1) ?? '')?.slice(1));
        const ends = measures.flatMap(
          (ends) => ends?.filter(Boolean).map((end) => Number(end.replace(',', '.'))) ?? [],
        );
        expect([title, ends]).toEqual([title, [...new Set(ends)].sort((one, other) => one - other)]);
      }
    }
  }
});

it('leafs through the charts in a circle', async () => {
  await render(
    <Provider store={store}>
      <NavigationContainer>
        <SizeChartScreenNew primaryCategoryId="kst_tops" />
      </NavigationContainer>
    </Provider>,
  );
  const title = () => screen.getAllByRole('heading')[0]?.props.children;
  const titles = [title()];
  for (const arrow of ['Previous size chart', 'Next size chart', 'Next size chart']) {
    await fireEvent.press(screen.getByLabelText(arrow));
    titles.push(title());
  }
  expect(titles).toEqual(['Tops', 'Swimwear Sizing', 'Tops', 'Dresses']);
});
