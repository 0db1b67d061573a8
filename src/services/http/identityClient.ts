import { StorageKeys } from '@/config/storageKeys';
import { getItem } from '@/platform/keyValueStore';
import { identityBase } from '@/services/authentication/loginSettings';

import {
  rejectedInterceptorWithActivityIndicator,
  requestInterceptorWithActivityIndicator,
  responseInterceptorWithActivityIndicator,
} from './activityIndicator';
import { createClient } from './client';
import { isSwitchOn } from './switches';

/** Creates a client for the identity provider, without token renewal. */
export function createIdentityClient() {
  const client = createClient();
  // Request interceptors run in reverse order: the token is read first, then the overlay appears. In the other order,
  // the overlay would stay visible if reading the token failed.
  client.interceptors.request.use(requestInterceptorWithActivityIndicator);
  client.interceptors.request.use(async (request) => {
    request.baseURL = `${identityBase()}/services`;
    const token = await getItem(StorageKeys.ExchangeAccessToken);
    if (token && !isSwitchOn(request, '_doesNotRequireAuth')) {
      request.headers.set('Authorization', `Bearer ${token}`);
    }
    return request;
  });
  client.interceptors.response.use(responseInterceptorWithActivityIndicator, rejectedInterceptorWithActivityIndicator);
  return client;
}
