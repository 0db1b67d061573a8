import { getItem, setItem } from '@/platform/keyValueStore';

import { localStorage } from './localStorage';

it('stores values as JSON and rejects stored text that is not JSON', async () => {
  await localStorage.setItem('word', 'abc');
  expect(await getItem('word')).toBe('"abc"');
  expect(await localStorage.getItem('word')).toBe('abc');

  await setItem('no', 'false');
  await setItem('zero', '0');
  await setItem('empty', '');
  await setItem('token', 'plain-text');
  expect(await localStorage.getItem('no')).toBe(false);
  expect(await localStorage.getItem('zero')).toBe(0);
  expect(await localStorage.getItem('empty')).toBeNull();
  expect(await localStorage.getItem('never written')).toBeNull();
  await expect(localStorage.getItem('token')).rejects.toThrow(SyntaxError);
});
