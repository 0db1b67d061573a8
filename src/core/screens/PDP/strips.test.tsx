import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { ProductPageContext } from '@/core/shared/ProductParts/productPageState';
import type { Product } from '@/domain/product';
import type { OfferedProduct } from '@/domain/visualSearch';
import { mergedTranslator } from '@/localisation';
import { store } from '@/store';

import { RecommendationStrip, TYPE_OF_RECOMMENDATION } from './RecommendationStrip';
import { ShopSimilarSection } from './ShopSimilarSection';
import { ShopTheLook } from './ShopTheLook';

const mockNavigation = { isFocused: jest.fn(() => true) };
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => mockNavigation,
  useRoute: () => ({ params: { id: 'shown', tab: 'shop' } }),
}));
const mockFetchProduct = jest.fn();
jest.mock('@/store/PDP', () => ({
  ...jest.requireActual('@/store/PDP'),
  fetchProduct: (options: object) => () => mockFetchProduct(options),
}));

beforeEach(() => jest.clearAllMocks());
afterEach(() => {
  mergedTranslator.locale = 'en-CA';
});

const dispatched: string[] = [];
const show = (strips: { shopTheLookProducts?: Product[]; productsSelectedForYou?: OfferedProduct[] }) => {
  dispatched.length = 0;
  const state = store.getState();
  const isStripLoaded = { shopTheLookProducts: true, productsSelectedForYou: true };
  const preloaded = { ...state, recommendations: { ...state.recommendations, isStripLoaded, ...strips } };
  const reducer = (_: unknown, { type }: { type: string }) => {
    dispatched.push(type);
    return preloaded;
  };
  return render(
    <Provider store={configureStore({ reducer })}>
      <ShopTheLook currentProductId="shown" />
      <RecommendationStrip display={TYPE_OF_RECOMMENDATION.SELECTED_FOR_YOU} currentProductId="shown" />
    </Provider>,
  );
};

const texts = () => screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));

const offer = (fields: Partial<OfferedProduct>, data: Record<string, string> = {}): OfferedProduct => ({
  id: '7',
  sku: '1020',
  imageUrl: '',
  price: '$29.99',
  originalPrice: '$29.99',
  original_data: { Title_en: 'Scarf', Title_fr: 'Foulard', Number_Of_Colors: '1', ...data },
  ...fields,
});

it.each<[string, OfferedProduct, string[], string[]]>([
  ['at its regular price', offer({}), ['Scarf', '$29.99'], ['Foulard', '29,99\u00a0$']],
  [
    // Compared as strings, "$9.99" would be the higher price.
    'with a price reduced from $10.00 to $9.99',
    offer({ price: '$9.99', originalPrice: '$10.00' }),
    ['Scarf', '$10.00', '$9.99'],
    ['Foulard', '10,00\u00a0$', '9,99\u00a0$'],
  ],
  [
    'with a badge, in three colours',
    offer({}, { Badge_en: '["New","Hot"]', Badge_fr: '["Nouveau"]', Number_Of_Colors: '3' }),
    ['New', 'Scarf', '$29.99', '3 colours available'],
    ['Nouveau', 'Foulard', '29,99\u00a0$', '3 couleurs'],
  ],
  [
    'with badges in an unexpected format',
    offer({}, { Badge_en: 'New', Badge_fr: '[]' }),
    ['Scarf', '$29.99'],
    ['Foulard', '29,99\u00a0$'],
  ],
])('shows a recommended product %s', async (_, product, english, french) => {
  const { unmount } = await show({ productsSelectedForYou: [product] });
  expect(texts()).toEqual(english);
  await unmount();
  mergedTranslator.locale = 'fr';
  await show({ productsSelectedForYou: [product] });
  expect(texts()).toEqual(french);
});

it('shows at most one badge for each product of "Shop the look", and no title without products', async () => {
  const look = { actualId: '1', name: 'Bag', salePrice: 40, newArrival: true, webOnly: true } as Product;
  const { unmount } = await show({ shopTheLookProducts: [look, { ...look, actualId: '2', newArrival: false }] });
  expect(texts()).toEqual(['Shop the look', 'New', 'Bag', '$40.00', 'Web Exclusive', 'Bag', '$40.00']);
  await unmount();
  await show({ productsSelectedForYou: [offer({})] });
  expect(screen.queryByText('Shop the look')).toBeNull();
});

it('keeps showing the recommended products until new products for the same page have loaded', async () => {
  const look = (name: string) => [{ actualId: name, name, salePrice: 40 } as Product];
  const { recommendations, PDP } = store.getState();
  const initial = { recommendations, PDP };
  const slots = configureStore({
    reducer: (state: typeof initial = initial, { change }: { type: string; change?: typeof initial }) =>
      change ?? state,
  });
  await render(
    <Provider store={slots}>
      <ProductPageContext value={PDP}>
        <ShopTheLook currentProductId="shown" />
      </ProductPageContext>
    </Provider>,
  );
  const names = async (shopTheLookProducts: Product[], isLoaded: boolean, isCurrent: boolean) => {
    const isStripLoaded = { shopTheLookProducts: isLoaded };
    const change = {
      recommendations: { ...recommendations, shopTheLookProducts, isStripLoaded },
      PDP: { ...PDP, page: isCurrent ? PDP.page : PDP.page + 1 },
    };
    await act(() => slots.dispatch({ type: 'change', change }));
    return screen.queryAllByText(/^[A-Z]\w+$/).map(({ props }) => props.children);
  };
  expect(await names(look('Bag'), true, true)).toEqual(['Bag']);
  expect(await names([], false, true)).toEqual(['Bag']);
  expect(await names(look('Scarf'), true, false)).toEqual(['Bag']);
  expect(await names([], false, true)).toEqual(['Bag']);
  expect(await names([], true, true)).toEqual([]);
});

it('clears the recommendations and opens a product only once on two quick presses', async () => {
  await show({ productsSelectedForYou: [offer({})] });
  await fireEvent.press(screen.getByText('Scarf'));
  mockNavigation.isFocused.mockReturnValueOnce(false);
  await fireEvent.press(screen.getByText('Scarf'));
  expect(dispatched.filter((type) => type.endsWith('cleanRecommendations'))).toHaveLength(1);
  expect(mockFetchProduct.mock.calls).toEqual([
    [expect.objectContaining({ productId: '1020', storeInPocket: true, navigation: mockNavigation })],
  ]);
});

it.each([
  ['the displayed picture', 1, 'b.jpg'],
  ['no picture while the video is shown', 2, undefined],
  ['no picture if the index is out of range', 3, undefined],
])('the search for similar products receives %s', async (_, currentCarouselIndex, picture) => {
  const product = { images: ['a.jpg', 'b.jpg', 'video'] } as Product;
  const search = jest.fn();
  await render(
    <Provider store={store}>
      <ProductPageContext value={{ ...store.getState().PDP, product, currentCarouselIndex }}>
        <ShopSimilarSection videoId="video" openShopSimilar={search} />
      </ProductPageContext>
    </Provider>,
  );
  await fireEvent.press(screen.getByLabelText('shopSimilar'));
  expect(search).toHaveBeenCalledWith(picture);
});
