import { StorageKeys } from '@/config/storageKeys';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';
import { formBody, meaningOf } from '@/services/http/client';
import { createIdentityClient } from '@/services/http/identityClient';
import { sessionHooks } from '@/services/sessionHooks';

import { identityClientId } from './loginSettings';

// No refresh interceptor here: a 401 on the refresh request must not trigger another refresh.
const identityClient = createIdentityClient();

async function refresh(): Promise<string> {
  const readRefreshToken = async () => (await getItem(StorageKeys.ExchangeRefreshToken)) ?? '';
  const refreshToken = await readRefreshToken();
  const isReplaced = async () => (await readRefreshToken()) !== refreshToken;
  try {
    const { data } = await identityClient.post<{ access_token?: string }>(
      '/oauth2/token',
      formBody({ grant_type: 'refresh_token', refresh_token: refreshToken, client_id: identityClientId() }),
    );
    if (!data?.access_token) throw new Error('The identity provider gave no token.');
    // Stale response: don't store the token when the customer has signed out since.
    if (await isReplaced()) throw new Error('The customer has signed out meanwhile.');
    await setItem(StorageKeys.ExchangeAccessToken, data.access_token);
    return data.access_token;
  } catch (error) {
    if (meaningOf(error) !== 'nothingYet' && !(await isReplaced())) sessionHooks().signOut();
    LogService.error('Authorization Service', 'Error related to refresh token', error);
    throw error;
  }
}

let running: Promise<string> | undefined;

/**
 * Renews the identity access token. Concurrent callers share one request; a caller whose token has
 * already been replaced gets the stored one.
 */
export function refreshTokenSf(rejectedToken?: string): Promise<string> {
  running ??= (async () => {
    const stored = rejectedToken === undefined ? null : await getItem(StorageKeys.ExchangeAccessToken);
    return stored && stored !== rejectedToken ? stored : refresh();
  })().finally(() => {
    running = undefined;
  });
  return running;
}

/** Ends a session at the identity provider. Its refresh token takes all access tokens along, but not the other way. */
export async function revokeIdentitySession(refreshToken: string): Promise<void> {
  try {
    const options = { headers: { _doesNotRequireAuth: true } };
    await identityClient.post('/oauth2/revoke', formBody({ token: refreshToken }), options);
  } catch (error) {
    // A refusal: the session is over already.
    if (meaningOf(error) === 'nothingYet') throw error;
  }
  const isKept = (await getItem(StorageKeys.IdentitySessionToEnd)) === refreshToken;
  if (isKept) await removeItem(StorageKeys.IdentitySessionToEnd);
}

/** Catches up on the session of who has signed out without network. */
export async function endFormerSession(): Promise<void> {
  const refreshToken = await getItem(StorageKeys.IdentitySessionToEnd);
  if (refreshToken) await revokeIdentitySession(refreshToken);
}
