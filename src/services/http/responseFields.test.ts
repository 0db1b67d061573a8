import { LogService } from '@/runtime/LogService';

import { asNumber, asText, listOf, parseText } from './responseFields';

interface Store {
  id: string;
  stock: number;
  phone?: string;
}
const readStores = listOf<Store>('store', { id: asText, stock: asNumber });

test('removes null and empty fields at every depth, and converts numbers in text fields to text', () => {
  expect(parseText('{"a": null, "b": [{"c": "", "g": " ", "d": 0}, null], "e": false}')).toEqual({
    b: [{ d: 0 }],
    e: false,
  });
  // A name can consist of digits, such as the size 28 of a pair of jeans.
  expect(parseText('{"phone": 5145550101, "name": 28, "MembershipNumber": 60012, "points": 12}')).toEqual({
    phone: '5145550101',
    name: '28',
    MembershipNumber: '60012',
    points: 12,
  });
  expect(parseText('null')).toBeUndefined();
});

test('leaves out and logs entries without a required field, and converts between numbers and texts', () => {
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
