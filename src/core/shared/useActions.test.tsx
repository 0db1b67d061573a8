import { renderHook } from '@testing-library/react-native';

import { useActions } from './useActions';

const mockDispatch = jest.fn((action: unknown) => action);
jest.mock('@/store', () => ({ useAppDispatch: () => mockDispatch }));

const add = (id: string) => ({ type: 'add', payload: id });

it('binds a list of action creators and maps, and leaves out map entries that are not functions', () => {
  const { result } = renderHook(() => useActions([add, { add, version: 3 }]));
  const [single, map] = result.current;
  expect(single('1')).toEqual({ type: 'add', payload: '1' });
  expect(map.add('2')).toEqual({ type: 'add', payload: '2' });
  expect(Object.keys(map)).toEqual(['add']);
});

it('keeps the bound functions until a dependency changes', () => {
  const { result, rerender } = renderHook<{ add: typeof add }, { dependencies?: unknown[] }>(
    ({ dependencies }) => useActions({ add }, dependencies),
    { initialProps: { dependencies: ['a'] } },
  );
  const first = result.current.add;
  rerender({ dependencies: ['a'] });
  expect(result.current.add).toBe(first);
  rerender({ dependencies: ['b'] });
  expect(result.current.add).not.toBe(first);
});
