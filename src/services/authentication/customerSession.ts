import { StorageKeys } from '@/config/storageKeys';
import { multiGet } from '@/platform/keyValueStore';

import { AuthType } from './AuthorizationService';

/**
 * Whether the device holds the session of a customer, whole. The kind of session is stored last and removed first, so
 * what an end of the app in between or a full phone has left over doesn't count. The next start clears it away.
 */
export async function hasCustomerSession(): Promise<boolean> {
  const [kind, ...parts] = (
    await multiGet([
      StorageKeys.AuthTokenType,
      StorageKeys.OCAPICustomerId,
      StorageKeys.ExchangeAccessToken,
      StorageKeys.OCAPIAuthorizationToken,
    ])
  ).map(([, value]) => value);
  return kind === AuthType.Credentials && parts.every(Boolean);
}
