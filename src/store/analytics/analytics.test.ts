import { configureStore } from '@reduxjs/toolkit';

import type { Basket, BasketLine, CartProductContent } from '@/domain/basket';

import { analyticsReducer, createCartInfoPayloadForGAFromBasket, ga4AddItemToCart, ga4CartItemRemoved } from '.';

const mockSent: { name: string; params?: any }[] = [];
jest.mock('@/platform/records', () => ({
  sendRecord: (_kind: string, event: { name: string }) => void mockSent.push(event),
}));
beforeEach(() => void mockSent.splice(0));

const line = {
  product_id: 'sku-1',
  product_name: 'Socks',
  c_variationGroupId: 'colour-1',
  price: 30,
  quantity: 2,
  price_after_item_discount: 24,
  price_after_order_discount: 27,
} as BasketLine;
const row = { productId: 'sku-1', product_id: '', brand: 'Tovrin', productColor: 'Red' } as CartProductContent;

test('sends the event for advertising, then reports the added product at its lowest price', async () => {
  const store = configureStore({ reducer: { analytics: analyticsReducer } });
  await store.dispatch(ga4AddItemToCart({ basket: { product_items: [line] } as Basket, productToAdd: row }));
  expect(mockSent.map(({ name }) => name)).toEqual(['fb_mobile_add_to_cart', 'add_to_cart']);
  expect(mockSent[1]?.params).toMatchObject({
    currency: 'CAD',
    value: 30,
    items: [{ item_id: 'colour-1', item_brand: 'Tovrin', item_variant: 'Red', price: 24, quantity: 2 }],
  });
});

test('uses placeholders when the product is not in the bag, and sends no event without a product', async () => {
  const store = configureStore({ reducer: { analytics: analyticsReducer } });
  await store.dispatch(ga4CartItemRemoved({ basket: {} as Basket, productToRemove: row }));
  expect(mockSent[0]?.params).toMatchObject({
    value: 0,
    items: [{ item_id: 'item_id not found', item_name: 'item_name not found', price: 0, quantity: 1 }],
  });

  mockSent.splice(0);
  await store.dispatch(ga4AddItemToCart({ basket: {} as Basket }));
  expect(mockSent).toEqual([]);
  expect(store.getState().analytics).toMatchObject({
    loading: false,
    success: true,
    error: 'ProductId is required to create single item payload for GA',
  });
});

test("an item's id is the `product_id` of its row, even if empty, or the colour's id without a row", () => {
  const basket = { order_total: 33, product_items: [line] } as Basket;
  expect(createCartInfoPayloadForGAFromBasket(basket, [row])).toMatchObject({ value: 33, items: [{ item_id: '' }] });
  expect(createCartInfoPayloadForGAFromBasket(basket, [])).toMatchObject({ items: [{ item_id: 'colour-1' }] });
});

test('reports the product total while no delivery method is chosen', () => {
  expect(createCartInfoPayloadForGAFromBasket({ product_total: 30 } as Basket, [])).toMatchObject({ value: 30 });
});
