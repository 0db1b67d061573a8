import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { ProductPageContext } from '@/core/shared/ProductParts/productPageState';
import { getFitVerdict } from '@/core/shared/SizeAndFit/fitVerdict';
import { store } from '@/store';
import type { OverallReview } from '@/store/PDP';

import { ProductInformationsLine } from './ProductInformationsLine';
import { Refs } from './Refs';
import { SizeAndFitOverSizes } from './SizeAndFitOverSizes';

const nothing = () => undefined;

const show = (view: ReactNode, review: Partial<OverallReview>) =>
  render(
    <Provider store={store}>
      <ProductPageContext value={{ ...store.getState().PDP, overallReview: { graphPercentage: [], ...review } }}>
        {view}
      </ProductPageContext>
    </Provider>,
  );

it('puts the average fit into words', () => {
  const averages = [0.5, 1, 1.99, 2, 2.79, 2.8, 3.2, 3.21, 4, 4.01, 5, 5.1];
  const [small, slightlySmall, right, slightlyLarge, large] = [
    'Runs small',
    'Runs slightly small',
    'True to size',
    'Runs slightly large',
    'Runs large',
  ];
  expect(averages.map(getFitVerdict)).toEqual([
    undefined,
    ...[small, small, slightlySmall, slightlySmall, right, right, slightlyLarge, slightlyLarge, large, large],
    undefined,
  ]);
});

it.each<[Partial<OverallReview>, boolean]>([
  [{}, false],
  [{ reviewCount: 4, averageFit: 3 }, false],
  [{ reviewCount: 5, averageFit: 3 }, true],
  [{ reviewCount: 5, averageFit: 3, minReviewCount: 6 }, false],
  [{ reviewCount: 50, averageFit: 0 }, false],
])('shows the fit only with enough reviews and an average above 0 (reviews: %j, shown: %s)', async (review, isTold) => {
  await show(<SizeAndFitOverSizes onPressSizeChart={nothing} />, review);
  expect(!!screen.queryByText(/Actual Fit/)).toBe(isTold);
  expect(screen.getByTestId('view_size_chart')).toBeTruthy();
});

it('scrolls to the reviews of its own page when the review count is pressed', async () => {
  const scrolls: string[] = [];
  const { page } = store.getState().PDP;
  // The other page was opened later, for example in another tab.
  for (const id of [page, page + 1]) {
    const scroll = { scrollTo: ({ y }: { y: number }) => scrolls.push(`${id} ${y}`), getInnerViewRef: () => ({}) };
    const reviews = { measureLayout: (_content: unknown, onDone: (x: number, y: number) => void) => onDone(0, 700) };
    Refs.setRef('scroll', id)(scroll as never);
    Refs.setRef('reviews', id)(reviews as never);
  }

  const line = { onPressDetails: nothing, onPressFindStore: nothing, onPressSizeChart: nothing };
  await show(<ProductInformationsLine {...line} />, { reviewCount: 12, averageFit: 3.1 });
  expect(screen.queryByText('12 reviews')).toBeNull();
  await fireEvent.press(screen.getByTestId('sizeAndFit'));
  await fireEvent.press(screen.getByText('12 reviews'));
  Refs.setRef('reviews', page)(null);
  await fireEvent.press(screen.getByText('12 reviews'));
  expect(scrolls).toEqual([`${page} 700`]);
});
