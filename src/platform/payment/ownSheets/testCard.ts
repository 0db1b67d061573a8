import type { EncryptedCard, TypedCard } from '../paymentTypes';

const inTestForm = (value: string | undefined) => value && `test_${value}`;

/** Returns a card in the provider's test format. Never use this format for real cards: it isn't encrypted. */
export const toTestCard = ({ number, expiryMonth, expiryYear, securityCode }: TypedCard): EncryptedCard => ({
  encryptedCardNumber: inTestForm(number),
  encryptedExpiryMonth: inTestForm(expiryMonth),
  encryptedExpiryYear: inTestForm(expiryYear),
  encryptedSecurityCode: inTestForm(securityCode),
});
