import { StorageKeys } from '@/config/storageKeys';
import { getItem } from '@/platform/keyValueStore';
import { identityBase } from '@/services/authentication/loginSettings';

import {
  rejectedInterceptorWithActivityIndicator,
  requestInterceptorWithActivityIndicator,
  responseInterceptorWithActivityIndicator,
} from './activityIndicator';
import { createClient } from './client';
import { isSwitchedOn } from './switches';

/** Creates a client for the identity provider that doesn't renew its token. */
export function createIdentityClient() {
  const client = createClient();
  // Request interceptors run in reverse order, so the overlay appears after the next interceptor has read the token. If
  // the overlay appeared earlier and reading the token failed, the overlay would stay visible.
  client.interceptors.request.use(requestInterceptorWithActivityIndicator);
  client.interceptors.request.use(async (request) => {
    request.baseURL = `${identityBase()}/services`;
    const token = await getItem(StorageKeys.ExchangeAccessToken);
    if (token && !isSwitchedOn(request, '_doesNotRequireAuth')) {
      request.headers.set('Authorization', `Bearer ${token}`);
    }
    return request;
  });
  client.interceptors.response.use(responseInterceptorWithActivityIndicator, rejectedInterceptorWithActivityIndicator);
  return client;
}
