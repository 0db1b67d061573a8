import type { AxiosError } from 'axios';

import { refreshTokenSf } from '../identityTokens';
import { bearerOf, sendAgain } from './client';
import { HttpStatusCode } from './faults';
import { createIdentityClient } from './identityClient';
import { isSwitchedOn } from './switches';

export { FaultType, HttpStatusCode } from './faults';

/** The identity provider: sign-in, profile, contact and loyalty records. */
export const SF_IDP = createIdentityClient();

SF_IDP.interceptors.response.use(undefined, async (failure: AxiosError) => {
  const request = failure.config;
  if (!request || failure.response?.status !== HttpStatusCode.Unauthorized) throw failure;
  // A token of the request's own says nothing about the age of the stored one.
  const rejectedToken = isSwitchedOn(request, '_doesNotRequireAuth') ? undefined : bearerOf(request);
  return sendAgain(request, await refreshTokenSf(rejectedToken));
});
