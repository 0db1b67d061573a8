import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { store } from '@/store';

import { ProductCarouselItem } from './ProductCarouselItem';

it.each([
  [undefined, null],
  [1, null],
  [2, '2 colors'],
])('shows the number of colours only if there are several: %s', async (count, text) => {
  const additionalProperties = [{ key: 'prices', value: { value: '{}' } }];
  const product = { name: 'Scarf', variationAttrOrderableColorCount: count, additionalProperties };
  const item = { panel_product_item_id: '1', product };
  await render(<ProductCarouselItem item={item} navigation={{} as never} />, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(screen.queryByText(/colors/)?.props.children ?? null).toBe(text);
});
