import { act, renderHook, waitFor } from '@testing-library/react-native';

import { getItem, setItem } from '@/platform/keyValueStore';

import { useAsyncStorage } from './useAsyncStorage';

it('reads and writes a stored boolean, and ignores any other stored text', async () => {
  await setItem('shown', 'true');
  await setItem('odd', '1');
  const shown = renderHook(() => useAsyncStorage('shown'));
  const odd = renderHook(() => useAsyncStorage('odd'));
  await waitFor(() => expect(shown.result.current.keyValue).toBe(true));
  expect(odd.result.current.keyValue).toBeNull();

  await act(() => odd.result.current.setValueToStorage(false));
  expect(odd.result.current.keyValue).toBe(false);
  expect(await getItem('odd')).toBe('false');
});
