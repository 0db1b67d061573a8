import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';

import { store } from '@/store';
import { STATUS } from '@/store/status';

import { inBuild } from '../../../scripts/inBuild';
import { AverageStarsRating } from './AverageStarsRating';
import { GradientStarIcon } from './GradientStarIcon';
import { HeartButton } from './HeartButton';

// Tests for product details that appear in several places.

const textsOf = ({ queryAllByText }: Pick<typeof screen, 'queryAllByText'>) =>
  queryAllByText(/\S/).map(({ props }) => [props.children].flat().join(''));

it.each([
  ['en-CA', ['New', 'Wrap dress', '$49.99', '$29.99', '3 colours available'], ['Coat', '$29.99']],
  ['fr-CA', ['Nouveau', 'Robe', '49,99\u00a0$', '29,99\u00a0$', '3 couleurs'], ['Manteau', '29,99\u00a0$']],
])('shows the details of a similar product in %s', (language, reduced, plain) => {
  inBuild({ language }, () => {
    const { render } = require('@testing-library/react-native/pure') as typeof import('@testing-library/react-native');
    const { ProductItem } = require('./ProductItem') as typeof import('./ProductItem');
    const product = { id: '1', sku: '1', imageUrl: 'a', price: '$29.99' };
    const describe = (originalPrice: string, original_data: Record<string, string>) =>
      textsOf(
        render(
          <ProductItem product={{ ...product, originalPrice, original_data }} pictureSize={{ width: 1, height: 1 }} />,
        ),
      );
    const texts = { Title_en: 'Wrap dress', Title_fr: 'Robe', Badge_en: '["New", "Online"]', Badge_fr: '["Nouveau"]' };
    expect(describe('$49.99', { ...texts, Number_Of_Colors: '3' })).toEqual(reduced);
    // This product has one colour and a badge with invalid JSON.
    const other = { Title_en: 'Coat', Title_fr: 'Manteau', Badge_en: '{', Badge_fr: '{', Number_Of_Colors: '1' };
    expect(describe('$29.99', other)).toEqual(plain);
  });
});

it.each<[Partial<ComponentProps<typeof AverageStarsRating>>, string[]]>([
  [{}, []],
  [{ drawerHeader: true }, ['12 Reviews']],
  [{ drawerHeader: true, isSqueezed: true }, ['(12)']],
  [{ drawerHeader: true, averageRating: true, isSqueezed: true }, ['(3.4)']],
])('with the props %j, the stars show the average rating and have the label %j', (props, label) => {
  const review = { graphPercentage: [], status: STATUS.SUCCESS, reviewCount: 12, averageRating: 3.4 };
  const show = (changes: object) => (
    <Provider store={store}>
      <AverageStarsRating {...props} review={{ ...review, ...changes }} />
    </Provider>
  );
  render(show({}));
  const stars = () => screen.UNSAFE_queryAllByType(GradientStarIcon).map((star) => Math.round(star.props.value));
  expect(stars()).toEqual([100, 100, 100, 40, 0]);
  expect(textsOf(screen)).toEqual(label);
  // Without an average, the stars are hidden, because empty stars would look like a bad rating.
  screen.rerender(show({ averageRating: undefined }));
  expect([stars(), textsOf(screen)]).toEqual([[], props.averageRating ? [] : label]);
  screen.rerender(show({ reviewCount: 0, averageRating: undefined }));
  expect([stars(), textsOf(screen)]).toEqual([[], ['Write a review']]);
});

it('the heart button has the number of likes in its name, and is selected for wishlist products', () => {
  const onPress = jest.fn();
  render(<HeartButton isItemInWishlist count="1.2K" onPress={onPress} />);
  fireEvent.press(screen.getByRole('button', { name: 'Wishlist, 1.2K', selected: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
  screen.rerender(<HeartButton isItemInWishlist={false} />);
  screen.getByRole('button', { name: 'Wishlist', selected: false });
});
