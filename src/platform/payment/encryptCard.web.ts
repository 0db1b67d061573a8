import { toTestCard } from './ownSheets/testCard';
import type { EncryptedCard, EncryptionOptions, TypedCard } from './paymentTypes';

/**
 * Accepts cards in the test environment only. The test format isn't encrypted, so no real card may be sent in this
 * format.
 */
export const encryptCard = async (
  card: TypedCard,
  { environment }: EncryptionOptions,
): Promise<EncryptedCard | undefined> => (environment === 'test' ? toTestCard(card) : undefined);
