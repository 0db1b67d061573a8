import { StorageKeys } from '@/config/storageKeys';
import { getItem, setItem } from '@/platform/keyValueStore';
import { inOneTab } from '@/platform/otherTabs';
import { LogService } from '@/runtime/LogService';
import { formBody, meaningOf, plainClient, statusOf } from '@/services/http/client';
import { HttpStatusCode } from '@/services/http/faults';
import { sessionHooks } from '@/services/sessionHooks';

import { loginClientId, loginOAuthBase } from './loginSettings';

/** Response of the shopper login's token route. The last two fields are only set for registered sessions. */
export interface CommerceTokens {
  access_token: string;
  refresh_token: string;
  customer_id: string;
  usid?: string;
  enc_user_id?: string;
}

export interface CommerceSession {
  OCAPIAuthorization: string;
}

export async function requestCommerceTokens(fields: Record<string, string>): Promise<CommerceTokens> {
  const { data } = await plainClient.post<CommerceTokens>(`${loginOAuthBase()}/token`, formBody(fields));
  if (!data?.access_token || !data.refresh_token) throw new Error('The shopper login gave no tokens.');
  return data;
}

/** The refresh token first: with it alone a session goes on, with the other one alone it ends soon. */
export async function storeTokens(tokens: Pick<CommerceTokens, 'access_token' | 'refresh_token'>): Promise<void> {
  await setItem(StorageKeys.OCAPIRefreshToken, tokens.refresh_token);
  await setItem(StorageKeys.OCAPIAuthorizationToken, tokens.access_token);
}

/** A customer's ids at the shop and at the identity provider. */
export interface SessionOwner {
  customerId: string;
  userId: string;
}

/**
 * Notes whose the tokens are, since a full phone takes these but keeps the ids of an earlier customer. While those of a
 * sign-in arrive they are nobody's.
 */
export const noteOwner = (owner: SessionOwner | 'nobody') => setItem(StorageKeys.SessionOwner, JSON.stringify(owner));

async function storedSession(): Promise<CommerceSession | undefined> {
  const token = await getItem(StorageKeys.OCAPIAuthorizationToken);
  return token ? { OCAPIAuthorization: token } : undefined;
}

const logFailure = (error: unknown) =>
  LogService.error('Authentication Service', 'Failed to generate commerce cloud refresh token', error);

async function refresh(): Promise<CommerceSession | undefined> {
  const readRefreshToken = async () => (await getItem(StorageKeys.OCAPIRefreshToken)) ?? '';
  const refreshToken = await readRefreshToken();
  if (!refreshToken && !(await storedSession())) return sessionHooks().openSession();
  // True when a sign-in or sign-out has replaced the session since: then this response is stale.
  const isReplaced = async () => (await readRefreshToken()) !== refreshToken;
  try {
    const tokens = await requestCommerceTokens({
      refresh_token: refreshToken,
      grant_type: 'refresh_token',
      client_id: loginClientId(),
    });
    if (await isReplaced()) return await storedSession();
    await storeTokens(tokens);
    return { OCAPIAuthorization: tokens.access_token };
  } catch (error) {
    logFailure(error);
    if (meaningOf(error) !== 'nothingYet' && !(await isReplaced())) sessionHooks().signOut();
    return undefined;
  }
}

let running: Promise<CommerceSession | undefined> | undefined;

/**
 * Renews the commerce tokens and resolves with the new access token, or nothing; never rejects. Refresh
 * tokens are single-use: concurrent callers share one request, and a caller whose token has already
 * been replaced, perhaps by another tab, gets the stored one.
 */
export async function commerceCloudRefresh(rejectedToken?: string): Promise<CommerceSession | undefined> {
  if (running) return running;
  running = inOneTab('commerceTokens', async () => {
    try {
      const stored = rejectedToken === undefined ? undefined : await storedSession();
      return stored && stored.OCAPIAuthorization !== rejectedToken ? stored : await refresh();
    } catch (error) {
      // Storage failure: treated like a failed refresh.
      logFailure(error);
      return undefined;
    } finally {
      running = undefined;
    }
  });
  return running;
}

/** Signs out when the shop refuses a session for good, unless another has taken its place. */
export async function endSession({ OCAPIAuthorization }: CommerceSession): Promise<void> {
  if ((await storedSession())?.OCAPIAuthorization === OCAPIAuthorization) sessionHooks().signOut();
}

/** For requests with the shopper's token that don't go through the shop's client: a refused token is renewed once. */
export async function withShopperToken<Result>(send: (token: string) => Promise<Result>): Promise<Result> {
  const token = (await getItem(StorageKeys.OCAPIAuthorizationToken)) ?? '';
  try {
    return await send(token);
  } catch (failure) {
    const renewed = statusOf(failure) === HttpStatusCode.Unauthorized && (await commerceCloudRefresh(token));
    if (!renewed) throw failure;
    return send(renewed.OCAPIAuthorization);
  }
}
