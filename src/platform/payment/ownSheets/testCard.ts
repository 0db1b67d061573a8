import type { EncryptedCard, TypedCard } from '../paymentTypes';

const inTestForm = (value: string | undefined) => value && `test_${value}`;

/** What the provider's test environment takes for encrypted fields, although anybody can read them. */
export const toTestCard = ({ number, expiryMonth, expiryYear, securityCode }: TypedCard): EncryptedCard => ({
  encryptedCardNumber: inTestForm(number),
  encryptedExpiryMonth: inTestForm(expiryMonth),
  encryptedExpiryYear: inTestForm(expiryYear),
  encryptedSecurityCode: inTestForm(securityCode),
});
