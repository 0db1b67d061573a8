import { configureStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Animated } from 'react-native';
import { Provider } from 'react-redux';

import { useAddedNotice } from './useAddedNotice';

jest.useFakeTimers();

const SKU = '10204003000';
/** Returns a new object each time, like a response of the shop. */
const bagWith = (quantity: number) => ({
  PDP: { page: 1, selectedSkuId: SKU, pocket: [] },
  cartNew: { basket: { basket_id: 'bag', product_items: quantity ? [{ product_id: SKU, quantity }] : [] } },
});
const noBag: ReturnType<typeof bagWith> = { ...bagWith(0), cartNew: { basket: { basket_id: '', product_items: [] } } };

it('shows the notice when the quantity of the size grows on this page, not in the bag or after a reload', async () => {
  const store = configureStore({
    reducer: (state = noBag, { payload }: { type: string; payload?: ReturnType<typeof bagWith> }) => payload ?? state,
  });
  const onAdded = jest.fn();
  const notice = new Animated.Value(0);
  let isFocused = true;
  await renderHook(
    () => useAddedNotice({ page: 1, isForBag: true, navigation: { isFocused: () => isFocused }, notice, onAdded }),
    { wrapper: ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider> },
  );
  const told: number[] = [];
  // Simulates the first bag, a reload, an added item, a refused change, a removed item and another added item. Then the
  // customer adds two items in the bag and returns, and the shop refuses one more.
  for (const [quantity, isInBag] of [[1], [1], [2], [2], [0], [1], [3, true], [3]] as const) {
    isFocused = !isInBag;
    await act(() => void store.dispatch({ type: 'answer', payload: bagWith(quantity) }));
    told.push(onAdded.mock.calls.length);
    await act(() => jest.advanceTimersByTime(10_000));
  }
  expect(told).toEqual([0, 0, 1, 1, 1, 2, 2, 2]);
});
