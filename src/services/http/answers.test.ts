import { LogService } from '@/runtime/LogService';

import { asNumber, asText, listOf, parseText } from './answers';

interface Store {
  id: string;
  stock: number;
  phone?: string;
}
const readStores = listOf<Store>('store', { id: asText, stock: asNumber });

test('what is null is missing, at every depth', () => {
  expect(parseText('{"a": null, "b": [{"c": null, "d": 0}, null], "e": ""}')).toEqual({ b: [{ d: 0 }], e: '' });
  expect(parseText('null')).toBeUndefined();
});

test('entries that lack what they need are left out and logged; numbers may come as texts, ids as numbers', () => {
  const log = jest.spyOn(LogService, 'warn').mockImplementation();
  const sent = [{ id: 7, stock: '12', phone: '1' }, { id: 'a' }, { id: '', stock: 'many' }, { id: 'b', stock: 0 }];
  expect(readStores(sent)).toEqual([
    { id: '7', stock: 12, phone: '1' },
    { id: 'b', stock: 0 },
  ]);
  expect(log.mock.calls.map(([, text]) => text)).toEqual([
    'Left out a store without stock',
    'Left out a store without id, stock',
  ]);
  expect(readStores(undefined)).toEqual([]);
});
