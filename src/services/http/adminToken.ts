import type { AxiosError } from 'axios';

import { renewRemoteSettings } from '@/config/remoteConfig';
import { adminToken } from '@/services/authentication/loginSettings';
import { succeeds } from '@/services/logged';

import { type Answer, bearerOf, retryWithToken } from './client';
import { HttpStatusCode } from './faults';

/**
 * Response interceptor for clients that send the administrative token. The app keeps this token for hours. If a service
 * refuses it, fetches the remote settings again, and repeats the request once if they contain a new token.
 */
export async function retryWithNewAdminToken(failure: AxiosError): Promise<Answer> {
  const { config: request, response } = failure;
  const refused = adminToken();
  const isRefused =
    response?.status === HttpStatusCode.Unauthorized && refused && request && bearerOf(request) === refused;
  if (!isRefused || !(await succeeds(renewRemoteSettings())) || adminToken() === refused) throw failure;
  return retryWithToken(request, adminToken());
}
