import { toggleOption } from './CategoryFilterProvider';

it.each([
  ['adds a value after the others', { color: ['red'] }, 'color', 'blue', { color: ['red', 'blue'] }],
  ['takes one of several back', { color: ['red', 'blue'] }, 'color', 'red', { color: ['blue'] }],
  ['forgets an attribute without a value', { color: ['red'], size: ['M'] }, 'color', 'red', { size: ['M'] }],
  ['takes one price only', { price: ['(0..50)'] }, 'price', '(50..100)', { price: ['(50..100)'] }],
  ['takes the price back', { price: ['(0..50)'] }, 'price', '(0..50)', {}],
])('%s', (_, chosen, attribute, value, expected) => {
  expect(toggleOption(chosen, attribute, value)).toEqual(expected);
});
