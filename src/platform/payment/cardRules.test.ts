import { brandOf, groupDigits, isCardNumber, readExpiry } from './cardRules';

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
  ['1226', { month: '12', year: '2026' }],
  ['1126', undefined],
  ['1327', undefined],
  ['03', undefined],
])('on 31 December 2026, reads the expiry date %s as %j', (digits, expiry) => {
  expect(readExpiry(digits, new Date(2026, 11, 31, 23, 59))).toEqual(expiry);
});
