import { configureStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Animated } from 'react-native';
import { Provider } from 'react-redux';

import { useAddedNotice } from './useAddedNotice';

jest.useFakeTimers();

const SKU = '10204003000';
const withLastAdded = (sku?: string) => ({
  PDP: { page: 1, selectedSkuId: SKU, pocket: [] },
  cartNew: { lastAdded: sku ? { sku } : null },
});
type State = ReturnType<typeof withLastAdded>;

it('shows the notice for each addition of the chosen size, unless another screen covers the page', async () => {
  const store = configureStore({
    reducer: (state = withLastAdded(SKU), { payload }: { type: string; payload?: State }) => payload ?? state,
  });
  const onAdded = jest.fn();
  const notice = new Animated.Value(0);
  let isFocused = true;
  await renderHook(
    () => useAddedNotice({ page: 1, isForBag: true, navigation: { isFocused: () => isFocused }, notice, onAdded }),
    { wrapper: ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider> },
  );
  // The size was also added before this page opened.
  expect(onAdded).not.toHaveBeenCalled();
  for (const [sku, isCovered, isShown] of [
    [SKU, false, true],
    [SKU, false, true],
    ['10204003003', false, false],
    [SKU, true, false],
    [undefined, false, false],
  ] as const) {
    isFocused = !isCovered;
    onAdded.mockClear();
    await act(() => void store.dispatch({ type: 'answer', payload: withLastAdded(sku) }));
    expect(onAdded).toHaveBeenCalledTimes(Number(isShown));
    await act(() => jest.advanceTimersByTime(10_000));
  }
});
