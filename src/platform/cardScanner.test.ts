import { findCard } from './cardScanner';

beforeAll(() => void jest.useFakeTimers({ now: new Date(2026, 11, 24) }));
afterAll(() => void jest.useRealTimers());

test.each([
  [
    'a card that shows the start and the end of its validity',
    [
      'BANQUE DU NORD',
      'Élise Roy',
      '5555 5555 5555 4444',
      'VALID FROM 01/25 UNTIL END 03/29',
      'ÉLISE ROY-O’NEIL',
      'DEBIT',
    ],
    { number: '5555555555554444', expiry: { month: '03', year: '2029' }, holder: 'ÉLISE ROY-O’NEIL' },
  ],
  [
    'a number that is split over several texts',
    ['4111\n1111', '1111\n1111', '12/2027'],
    { number: '4111111111111111', expiry: { month: '12', year: '2027' } },
  ],
  ['an expired card, without its expiry date', ['3782 822463 10005', '11/26'], { number: '378282246310005' }],
  ['no card if a digit was misread', ['4111 1111 1111 1112', '03/29', 'CAMILLE BOUCHARD'], undefined],
])('reads the card data in the texts of a picture: %s', (_, texts, card) => {
  expect(findCard(texts)).toEqual(card);
});
