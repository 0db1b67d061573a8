import { getSetting } from '@/config/remoteConfig';
import { encryptCard } from '@/platform/payment/encryptCard';
import type { EncryptedCard, TypedCard } from '@/platform/payment/paymentTypes';

import { HttpService } from '../http/HttpService';
import { pathSegment } from '../http/pathSegment';

/** The key that the payment provider gives to everyone who encrypts cards for this shop. */
async function getPublicKey(environment: string): Promise<string> {
  // The oldest of its places has no name of its own.
  const place = environment.replace('live-eu', 'live');
  const keys = `https://checkoutshopper-${place}.adyen.com/checkoutshopper/v1/clientKeys`;
  const { data } = await HttpService.get<{ publicKey?: string }>(
    `${keys}/${pathSegment(getSetting('ADYEN_CLIENT_KEY'))}`,
  );
  if (!data.publicKey) throw new Error('The payment provider has answered without its key.');
  return data.publicKey;
}

/**
 * Makes what a customer has typed unreadable for all but the payment provider. Call it once the typing is over,
 * then forget the typed card. Resolves with nothing for a refused card; rejects when the provider can't be reached.
 */
export function encryptTypedCard(card: TypedCard): Promise<EncryptedCard | undefined> {
  const environment = getSetting('ADYEN_ENVIRONMENT');
  return encryptCard(card, { environment, getPublicKey: () => getPublicKey(environment) });
}
