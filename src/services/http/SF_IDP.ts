import type { AxiosError } from 'axios';

import { StorageKeys } from '@/config/storageKeys';
import { getItem } from '@/platform/keyValueStore';
import { refreshTokenSf } from '@/services/authentication/identityTokens';

import { retryWithNewAdminToken } from './adminToken';
import { bearerOf, retryWithToken } from './client';
import { HttpStatusCode } from './faults';
import { createIdentityClient } from './identityClient';
import { isSwitchOn } from './switches';

export { FaultType, HttpStatusCode } from './faults';

/** HTTP client of the identity provider: sign-in, profile, contact and loyalty records. */
export const SF_IDP = createIdentityClient();

SF_IDP.interceptors.response.use(undefined, retryWithNewAdminToken);
SF_IDP.interceptors.response.use(undefined, async (failure: AxiosError) => {
  const request = failure.config;
  if (!request || failure.response?.status !== HttpStatusCode.Unauthorized) throw failure;
  if (!isSwitchOn(request, '_doesNotRequireAuth')) {
    return retryWithToken(request, await refreshTokenSf(bearerOf(request)));
  }
  // The refused request was sent without the customer's token. Renew that token and retry the request with it. Guests
  // have no token to renew, so they get the original error.
  if (!(await getItem(StorageKeys.ExchangeAccessToken))) throw failure;
  return retryWithToken(request, await refreshTokenSf());
});
