import { AdyenCSE } from '@adyen/react-native';

import type { EncryptedCard, EncryptionOptions, TypedCard } from './paymentTypes';

/** Resolves with nothing when the vendor's library refuses the card; rejects when there is no key. */
export async function encryptCard(
  { securityCode, ...card }: TypedCard,
  { getPublicKey }: EncryptionOptions,
): Promise<EncryptedCard | undefined> {
  const publicKey = await getPublicKey();
  // The reason of a refusal may quote the card: it goes no further.
  const encrypted = await AdyenCSE.encryptCard({ ...card, cvv: securityCode }, publicKey).catch(() => undefined);
  return (
    encrypted && {
      encryptedCardNumber: encrypted.number,
      encryptedExpiryMonth: encrypted.expiryMonth,
      encryptedExpiryYear: encrypted.expiryYear,
      encryptedSecurityCode: encrypted.cvv,
    }
  );
}
