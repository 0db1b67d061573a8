import { StorageKeys } from '@/config/storageKeys';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';
import { formBody, ignoreRefusal } from '@/services/http/client';
import { createIdentityClient } from '@/services/http/identityClient';

import { identityClientId } from './loginSettings';
import { endSessionIfRefused, sharedRenewal } from './renewal';

// This client doesn't renew tokens: a 401 on the renewal request must not start another renewal.
const identityClient = createIdentityClient();

async function refresh(): Promise<string> {
  const readRefreshToken = async () => (await getItem(StorageKeys.ExchangeRefreshToken)) ?? '';
  const refreshToken = await readRefreshToken();
  const isReplaced = async () => (await readRefreshToken()) !== refreshToken;
  try {
    const { data } = await identityClient.post<{ access_token?: string; refresh_token?: string }>(
      '/oauth2/token',
      formBody({ grant_type: 'refresh_token', refresh_token: refreshToken, client_id: identityClientId() }),
    );
    if (!data?.access_token) throw new Error('The identity provider returned no token.');
    // Don't store the new tokens if the customer has signed out during the request.
    if (await isReplaced()) throw new Error('The customer has signed out meanwhile.');
    // The provider can be set to replace the refresh token, too. Store it first: if the app is killed in between, the
    // session can be renewed with that token alone.
    if (data.refresh_token) await setItem(StorageKeys.ExchangeRefreshToken, data.refresh_token);
    await setItem(StorageKeys.ExchangeAccessToken, data.access_token);
    return data.access_token;
  } catch (error) {
    await endSessionIfRefused(error, isReplaced);
    LogService.error('Authorization Service', 'Error related to refresh token', error);
    throw error;
  }
}

/**
 * Renews the access token of the identity provider. If the rejected token has already been replaced, returns the stored
 * token.
 */
export const refreshTokenSf = sharedRenewal('identityTokens', async (rejectedToken) => {
  const stored = rejectedToken === undefined ? null : await getItem(StorageKeys.ExchangeAccessToken);
  return stored && stored !== rejectedToken ? stored : refresh();
});

/**
 * Ends a session at the identity provider. Pass the refresh token: revoking it also revokes its access tokens, but not
 * vice versa.
 */
export async function revokeIdentitySession(refreshToken: string): Promise<void> {
  const options = { headers: { _doesNotRequireAuth: true } };
  // A refusal means that the session has already ended.
  await ignoreRefusal(identityClient.post('/oauth2/revoke', formBody({ token: refreshToken }), options));
  const isKept = (await getItem(StorageKeys.IdentitySessionToEnd)) === refreshToken;
  if (isKept) await removeItem(StorageKeys.IdentitySessionToEnd);
}

/** Ends the session that a failed sign-in or sign-out has left open at the identity provider. */
export async function endFormerSession(): Promise<void> {
  const refreshToken = await getItem(StorageKeys.IdentitySessionToEnd);
  if (refreshToken) await revokeIdentitySession(refreshToken);
}
