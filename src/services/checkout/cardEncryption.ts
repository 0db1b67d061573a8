import { getSetting } from '@/config/remoteConfig';
import { encryptCard } from '@/platform/payment/encryptCard';
import type { EncryptedCard, TypedCard } from '@/platform/payment/paymentTypes';

import { HttpService } from '../http/HttpService';
import { pathSegment } from '../http/pathSegment';

/** Loads the payment provider's public key for encrypting credit cards. */
async function getPublicKey(environment: string): Promise<string> {
  // The host of the European live environment has no region in its name.
  const place = environment.replace('live-eu', 'live');
  const keys = `https://checkoutshopper-${place}.adyen.com/checkoutshopper/v1/clientKeys`;
  const { data } = await HttpService.get<{ publicKey?: string }>(
    `${keys}/${pathSegment(getSetting('ADYEN_CLIENT_KEY'))}`,
  );
  if (!data.publicKey) throw new Error('The response of the payment provider contains no public key.');
  return data.publicKey;
}

/**
 * Encrypts a typed card so that only the payment provider can read it. Call this function when the customer has
 * finished typing, then discard the typed card. Resolves with undefined if the card can't be encrypted. Rejects if the
 * provider's key can't be loaded.
 */
export function encryptTypedCard(card: TypedCard): Promise<EncryptedCard | undefined> {
  const environment = getSetting('ADYEN_ENVIRONMENT');
  return encryptCard(card, { environment, getPublicKey: () => getPublicKey(environment) });
}
