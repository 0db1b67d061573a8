import { configureStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';

import type { Product } from '@/domain/product';
import { store } from '@/store';
import type { ProductPageState } from '@/store/PDP';

import { DrawerHeader } from './DrawerHeader';
import { ProductPageContext } from './productPageState';

const REVIEWS = 'FF_BAZAARVOICE_REVIEWS_KESTRINE_CA';
const product = { id: 'a', c_prices: {}, heartCountDisplay: '1.2K' } as Product;
const scrollTo = jest.fn();
const selectSizePressed = jest.fn();

interface Case extends Partial<ComponentProps<typeof DrawerHeader>> {
  flags?: string[];
  hearts?: number;
}

const show = ({ flags = [], hearts = 0, ...props }: Case) => {
  const state = store.getState();
  const featureFlags = Object.fromEntries(flags.map((flag) => [flag, true]));
  const heart = { count: hearts, status: 'SUCCESS' } as const;
  const page: ProductPageState = { ...state.PDP, product, heartCountOptimistic: heart };
  return render(
    <Provider store={configureStore({ reducer: () => ({ ...state, featureFlags }) })}>
      <ProductPageContext value={page}>
        <DrawerHeader
          isLoaded
          product={product}
          overallReview={{ graphPercentage: [], status: 'SUCCESS', reviewCount: 3, averageRating: 4 }}
          bottomSheetIndex={{ get: () => 0 } as never}
          addToWishlist={jest.fn()}
          {...{ scrollTo, selectSizePressed }}
          {...props}
        />
      </ProductPageContext>
    </Provider>,
  );
};

const heart = () => screen.queryByTestId('add_to_wish_list_button');

it.each([
  // Without likes, the heart is hidden, too.
  [0, null],
  [999, '999'],
  [1200, '1.2K'],
])('shows the number of likes beside the heart (likes: %s, shown: %s)', async (hearts, count) => {
  await show({ hearts, flags: ['FF_HEART_COUNT'] });
  expect(heart()).toEqual(count && expect.anything());
  if (count) expect(screen.getByText(count, { includeHiddenElements: true })).toBeTruthy();
});

it('shows the heart without a count while counts are switched off', async () => {
  await show({ hearts: 999 });
  expect(heart()).toBeTruthy();
  expect(screen.queryByText('999')).toBeNull();
});

it('shows at most two badges, and only while badges are switched on', async () => {
  const badges = ['New', '', 'Online', 'Rare'].map((badgeText, rank) => ({ name: badgeText, rank, badgeText }));
  await show({ badges, flags: ['FF_PRODUCT_BADGES'] });
  expect(screen.getByText('New | Online')).toBeTruthy();
  await screen.unmount();
  await show({ badges });
  expect(screen.queryByText(/New/)).toBeNull();
});

it('a press on the stars expands the sheet and scrolls to the reviews', async () => {
  await show({ flags: [REVIEWS] });
  await fireEvent.press(screen.getByText('(3)'));
  expect([scrollTo, selectSizePressed].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});
