import { AuthRequest } from 'expo-auth-session';

import { authorizePage, exchangeCode, type OAuthOptions, type OAuthResult } from './oauthTypes';

export type { OAuthOptions, OAuthResult };

/** Opens the OAuth sign-in in the system browser. Rejects with "CANCELED" when the user cancels. */
export async function authorize(options: OAuthOptions): Promise<OAuthResult> {
  const request = new AuthRequest({
    clientId: options.clientId,
    redirectUri: options.redirectUrl,
    scopes: [...options.scopes],
    extraParams: options.additionalParameters,
    usePKCE: true,
  });
  const answer = await request.promptAsync(
    { authorizationEndpoint: authorizePage(options.issuer) },
    { preferEphemeralSession: options.prefersEphemeralSession },
  );
  if (answer.type === 'cancel' || answer.type === 'dismiss') throw new Error('CANCELED');
  const code = answer.type === 'success' ? answer.params.code : undefined;
  if (!code) throw new Error('The identity provider refused the sign-in.');
  return exchangeCode(options, code, request.codeVerifier ?? '', options.redirectUrl);
}
