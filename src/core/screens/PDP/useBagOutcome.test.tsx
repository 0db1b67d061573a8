import { configureStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Animated } from 'react-native';
import { Provider } from 'react-redux';

import { useAddedNotice } from './useBagOutcome';

jest.useFakeTimers();

const SKU = '10204003000';
/** Returns a new object each time, like a response of the shop. */
const bagWith = (quantity: number) => ({
  PDP: { page: 1, selectedSkuId: SKU, pocket: [] },
  cartNew: { basket: { product_items: quantity ? [{ product_id: SKU, quantity }] : [] } },
});

it('shows the notice when the quantity of the size grows, not when the bag is only reloaded', async () => {
  const store = configureStore({
    reducer: (state = bagWith(1), { payload }: { type: string; payload?: ReturnType<typeof bagWith> }) =>
      payload ?? state,
  });
  const onAdded = jest.fn();
  const notice = new Animated.Value(0);
  await renderHook(
    () => useAddedNotice({ page: 1, isForBag: true, navigation: { isFocused: () => true }, notice, onAdded }),
    { wrapper: ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider> },
  );
  const told: number[] = [];
  // Simulates a reload, an added item, a refused change, a removed item and another added item.
  for (const quantity of [1, 2, 2, 0, 1]) {
    await act(() => void store.dispatch({ type: 'answer', payload: bagWith(quantity) }));
    told.push(onAdded.mock.calls.length);
    await act(() => jest.advanceTimersByTime(10_000));
  }
  expect(told).toEqual([0, 1, 1, 1, 2]);
});
