import type { EncryptedCard, TypedCard } from '../paymentTypes';

const inTestForm = (value: string | undefined) => value && `test_${value}`;

/**
 * Returns the fields that the provider's test environment accepts in place of encrypted ones. Anybody can read them.
 */
export const toTestCard = ({ number, expiryMonth, expiryYear, securityCode }: TypedCard): EncryptedCard => ({
  encryptedCardNumber: inTestForm(number),
  encryptedExpiryMonth: inTestForm(expiryMonth),
  encryptedExpiryYear: inTestForm(expiryYear),
  encryptedSecurityCode: inTestForm(securityCode),
});
