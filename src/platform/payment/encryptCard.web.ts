import type { EncryptedCard, EncryptionOptions, TypedCard } from './paymentTypes';

const inTestForm = (value: string | undefined) => value && `test_${value}`;

/** What the provider's test environment takes for encrypted fields, although anybody can read them. */
export const toTestCard = ({ number, expiryMonth, expiryYear, securityCode }: TypedCard): EncryptedCard => ({
  encryptedCardNumber: inTestForm(number),
  encryptedExpiryMonth: inTestForm(expiryMonth),
  encryptedExpiryYear: inTestForm(expiryYear),
  encryptedSecurityCode: inTestForm(securityCode),
});

/** Refuses every card outside the test environment: no real one may go out in that form. */
export const encryptCard = async (
  card: TypedCard,
  { environment }: EncryptionOptions,
): Promise<EncryptedCard | undefined> => (environment === 'test' ? toTestCard(card) : undefined);
