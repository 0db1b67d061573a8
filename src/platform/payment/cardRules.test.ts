import { brandOf, formatExpiry, groupDigits, isCardNumber, readExpiry } from './cardRules';

test.each([
  ['4111111111111111', 'visa', '4111 1111 1111 1111', true],
  ['4111111111111112', 'visa', '4111 1111 1111 1112', false],
  ['5555555555554444', 'mc', '5555 5555 5555 4444', true],
  ['378282246310005', 'amex', '3782 822463 10005', true],
  ['0000', undefined, '0000', false],
])('finds the brand and the digit groups of %s, and validates its check digit', (number, brand, shown, isValid) => {
  expect([brandOf(number), groupDigits(number), isCardNumber(number)]).toEqual([brand, shown, isValid]);
});

test.each([
  ['1/30', '1/30', '01'],
  ['1 / 30', '1/30', '01'],
  ['130', '1/30', '01'],
  ['0130', '01/30', '01'],
  ['01/2030', '01/2030', '01'],
  ['122030', '12/2030', '12'],
  ['13/30', '13/30', undefined],
])('shows the expiry date %s as %s, whether it is typed or pasted', (text, shown, month) => {
  const typed = Array.from(text).reduce((value, character) => formatExpiry(value + character), '');
  expect([typed, formatExpiry(text)]).toEqual([shown, shown]);
  expect(readExpiry(shown, new Date(2026, 11))).toEqual(month && { month, year: '2030' });
});

test('deletes an expiry date character by character', () => {
  const shown = ['01/30'];
  while (shown.at(-1)) shown.push(formatExpiry(shown.at(-1)!.slice(0, -1)));
  expect(shown).toEqual(['01/30', '01/3', '01/', '01', '0', '']);
});

test.each([
  ['1226', { month: '12', year: '2026' }],
  ['1126', undefined],
  ['1327', undefined],
  ['03', undefined],
])('on 31 December 2026, reads the expiry date %s as %j', (digits, expiry) => {
  expect(readExpiry(digits, new Date(2026, 11, 31, 23, 59))).toEqual(expiry);
});
