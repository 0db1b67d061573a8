import { AdyenCSE } from '@adyen/react-native';

import type { EncryptedCard, EncryptionOptions, TypedCard } from './paymentTypes';

/** Resolves with undefined if the vendor's library rejects the card. Rejects if there is no key. */
export async function encryptCard(
  { securityCode, ...card }: TypedCard,
  { getPublicKey }: EncryptionOptions,
): Promise<EncryptedCard | undefined> {
  const publicKey = await getPublicKey();
  // The error may contain card data, so don't pass it on.
  const encrypted = await AdyenCSE.encryptCard({ ...card, cvv: securityCode }, publicKey).catch(() => undefined);
  return (
    encrypted && {
      encryptedCardNumber: encrypted.number,
      encryptedExpiryMonth: encrypted.expiryMonth,
      encryptedExpiryYear: encrypted.expiryYear,
      // Android returns null for a card without a security code. Leave the field out, as on iPhones.
      encryptedSecurityCode: encrypted.cvv ?? undefined,
    }
  );
}
