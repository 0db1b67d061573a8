import { authorizePage, exchangeCode, type OAuthOptions, type OAuthResult } from './oauthTypes';
import { createPkcePair } from './pkce';
import { openSignInWindow, returnAddress } from './signInWindow';
import { uuid } from './uuid';

export type { OAuthOptions, OAuthResult };

/** Opens the OAuth sign-in in a popup window, which redirects back to this page's URL. */
export async function authorize(options: OAuthOptions): Promise<OAuthResult> {
  const { codeVerifier, codeChallenge } = await createPkcePair();
  const state = uuid();
  const query = new URLSearchParams({
    response_type: 'code',
    client_id: options.clientId,
    redirect_uri: returnAddress,
    scope: options.scopes.join(' '),
    state,
    code_challenge: codeChallenge,
    code_challenge_method: 'S256',
    ...options.additionalParameters,
  });
  const answer = await openSignInWindow(`${authorizePage(options.issuer)}?${query}`);
  if (answer.get('error') === 'access_denied') throw new Error('CANCELED');
  const code = answer.get('code');
  if (!code || answer.get('state') !== state) throw new Error('The identity provider refused the sign-in.');
  return exchangeCode(options, code, codeVerifier, returnAddress);
}
