import { act, renderHook } from '@testing-library/react-native';

import { getItem, removeItem } from '@/platform/keyValueStore';

import { useSwipeHint } from './useSwipeHint';

const KEY = 'hint';
const menu = { current: { openRight: jest.fn(), openLeft: jest.fn(), close: jest.fn(), reset: jest.fn() } };
const moves = () => [menu.current.openRight, menu.current.close].map(({ mock }) => mock.calls.length);
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await removeItem(KEY);
});
afterEach(() => jest.useRealTimers());

it('demonstrates the swipe once per installation', async () => {
  const { unmount } = renderHook(() => useSwipeHint(menu, KEY));
  await pass(1000);
  expect(moves()).toEqual([1, 0]);
  await pass(1000);
  expect(moves()).toEqual([1, 1]);
  unmount();
  renderHook(() => useSwipeHint(menu, KEY));
  await pass(5000);
  expect(moves()).toEqual([1, 1]);
});

it("doesn't open a menu that the customer already uses, nor the menu of a row without a storage key", async () => {
  const { result } = renderHook(() => useSwipeHint(menu, KEY));
  await pass(500);
  act(() => result.current.endHint());
  renderHook(() => useSwipeHint(menu));
  await pass(5000);
  expect(moves()).toEqual([0, 0]);
  expect(await getItem(KEY)).toBe('true');
});
