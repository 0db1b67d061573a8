import { formConstants, FORMS } from './forms';

test.each([
  ['jo.ann-lee@north-side.ca', true],
  ['a@b.info', true],
  ['a@b.c', false],
  ['a@b.store', false],
  ['a..b@c.ca', false],
  ['.a@c.ca', false],
  ['a@b.c-ca', false],
  ['a+b@c.ca', false],
  ['a b@c.ca', false],
  ['a@b@c.ca', false],
])('e-mail address %s', (address, isValid) => {
  expect(FORMS.isValidEmail.test(address)).toBe(isValid);
});

test('a long text is checked for an e-mail address at once', () => {
  const start = Date.now();
  for (const text of ['a'.repeat(50_000), `a@${'b.c-'.repeat(12_000)}`, `a@${'b'.repeat(50_000)}`]) {
    expect(FORMS.isValidEmail.test(text)).toBe(false);
  }
  expect(Date.now() - start).toBeLessThan(1000);
});

test.each([
  ['Anna', true],
  ['Élise', true],
  ["O'Brien", true],
  ['O’Brien', true],
  ['D', false],
  ["'Anna", false],
  ['1Anna', false],
])('name %s in an address', (name, isValid) => {
  expect(formConstants.isValidNameBillingAddress.test(name)).toBe(isValid);
});

test.each([
  ['validateNameCharacters', "Zoé O'Brien-Roy_3", "Zoé O'Brien-Roy"],
  ['validateAddressCharacters', '12-345 rue St. Élie, #4 <b>', '12-345 rue St. Élie, #4 b'],
  ['validateCityCharacters', 'Trois-Rivières/2', 'Trois-Rivières2'],
  ['validatePostalCodeCharacters', 'H3B_1A7!', 'H3B_1A7'],
] as const)('%s removes what does not belong', (filter, typed, kept) => {
  expect(typed.replace(formConstants[filter], '')).toBe(kept);
});

test('a password gets the same answer each time it is checked', () => {
  const check = () => formConstants.isPasswordValidRegex.test('aB3!xy');
  expect([check(), check(), check()]).toEqual([true, true, true]);
  // Only what follows the last blank counts.
  expect(formConstants.isPasswordValidRegex.test('A b3!xyz')).toBe(false);
});

test.each([
  ['6011000000000004', true],
  ['6500000000000002', true],
  ['6100000000000000', false],
])('card %s is a Discover card: %s', (number, isDiscover) => {
  expect(formConstants.isDiscoverRegex.test(number)).toBe(isDiscover);
});
