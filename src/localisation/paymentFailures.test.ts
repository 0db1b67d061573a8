import { mergedTranslator, safeTranslate } from '.';

it.each([
  ['3002', 'You submitted an invalid card number'],
  ['4002', 'The transaction has been declined.'],
  ['KlarnaAuthFail', 'Klarna payment failed'],
  ['9999', 'We are sorry there was a problem processing your payment.'],
  ['1234', 'We are sorry there was a problem processing your payment.'],
  ['toString', 'We are sorry there was a problem processing your payment.'],
])('the message for the payment error code "%s" contains "%s"', (code, text) => {
  expect(safeTranslate(`paySafeError.${code}`, 'paySafeError.9999')).toContain(text);
});

it('the French text for an invalid address line starts with the English text', () => {
  const english = mergedTranslator.lookup('paySafeError.5023.text');
  mergedTranslator.locale = 'fr';
  const french = safeTranslate('paySafeError.5023', 'paySafeError.9999');
  mergedTranslator.locale = 'en-CA';
  expect(french.startsWith(`${english}\nLa ligne d’adresse`)).toBe(true);
});
