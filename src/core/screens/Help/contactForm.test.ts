import { inBuild } from '../../../../scripts/inBuild';

const letter = {
  firstName: 'Élise',
  lastName: "O'Brien",
  phone: '(514)555-1234',
  email: 'elise+shop@example.com',
  orderNumber: '',
  helpWith: 'other',
  comments: 'Is it & was it 100%?',
};

test.each([
  [{}, {}],
  [{ phone: '', email: '', comments: ' ', helpWith: '' }, ['phone', 'email', 'helpWith', 'comments']],
  [{ phone: '514555', email: 'elise@example', orderNumber: '12a' }, ['phone', 'email', 'orderNumber']],
  [{ firstName: ' ' }, ['firstName']],
  [{ lastName: ' ' }, ['lastName']],
  [{ firstName: 'E'.repeat(45) }, ['firstName']],
  [{ firstName: 'E'.repeat(44), lastName: 'O'.repeat(45) }, ['lastName']],
  // The customer's stored number is accepted, even if it is a foreign one.
  [{ phone: '+33 6 12 34 56 78' }, []],
  [{ phone: '+33 6 12 34 56 79' }, ['phone']],
])('the changes %j to a valid contact form cause errors in the fields %j', (changes, faulty) => {
  inBuild({}, () => {
    const { contactErrors } = require('./contactErrors') as typeof import('./contactErrors');
    const errors = Object.entries(contactErrors({ ...letter, ...changes }, '+33 6 12 34 56 78')).filter(
      ([, text]) => text,
    );
    expect(errors.map(([name]) => name)).toEqual(Object.values(faulty));
  });
});

test('sends the custom fields under the ids from the build settings, and includes brand and language', () => {
  inBuild({ brand: 'tovrin', language: 'fr-CA' }, () => {
    const { createContactUsPayload } =
      require('@/services/help/contactForm') as typeof import('@/services/help/contactForm');
    expect(Object.entries(createContactUsPayload(letter))).toEqual([
      ['00N01', 'TVR_fr'],
      ['00N02', 'Élise'],
      ['00N03', "O'Brien"],
      ['orgid', 'sandbox'],
      ['email', 'elise+shop@example.com'],
      ['phone', '(514)555-1234'],
      ['subject', ''],
      ['00N04', 'other'],
      ['description', 'Is it & was it 100%?'],
      ['origin', 'Mobile'],
    ]);
  });
});
