import { toTestCard } from './ownSheets/testCard';
import type { EncryptedCard, EncryptionOptions, TypedCard } from './paymentTypes';

/** Refuses every card outside the test environment: no real one may go out in that form. */
export const encryptCard = async (
  card: TypedCard,
  { environment }: EncryptionOptions,
): Promise<EncryptedCard | undefined> => (environment === 'test' ? toTestCard(card) : undefined);
