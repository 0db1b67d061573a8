import { toggleOption } from './CategoryFilterProvider';

it.each([
  ['adds a value after the others', { color: ['red'] }, 'color', 'blue', { color: ['red', 'blue'] }],
  ['removes one of several values', { color: ['red', 'blue'] }, 'color', 'red', { color: ['blue'] }],
  [
    'removes an attribute together with its last value',
    { color: ['red'], size: ['M'] },
    'color',
    'red',
    { size: ['M'] },
  ],
  [
    'replaces the price, which allows only one value',
    { price: ['(0..50)'] },
    'price',
    '(50..100)',
    { price: ['(50..100)'] },
  ],
  ['removes the price', { price: ['(0..50)'] }, 'price', '(0..50)', {}],
])('a press on a filter value: %s', (_, chosen, attribute, value, expected) => {
  expect(toggleOption(chosen, attribute, value)).toEqual(expected);
});
