import type { AxiosError } from 'axios';

import { refreshTokenSf } from '../identityTokens';
import { sendAgain } from './client';
import { HttpStatusCode } from './faults';
import { createIdentityClient } from './identityClient';

export { FaultType, HttpStatusCode } from './faults';

/** The identity provider: sign-in, profile, contact and loyalty records. */
export const SF_IDP = createIdentityClient();

SF_IDP.interceptors.response.use(undefined, async (failure: AxiosError) => {
  if (!failure.config || failure.response?.status !== HttpStatusCode.Unauthorized) throw failure;
  return sendAgain(failure.config, await refreshTokenSf());
});
