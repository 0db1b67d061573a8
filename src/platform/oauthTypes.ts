import { fetchWithTimeout } from './fetchWithTimeout';

export interface OAuthOptions {
  issuer: string;
  clientId: string;
  redirectUrl: string;
  scopes: readonly string[];
  additionalParameters?: Record<string, string>;
  connectionTimeoutSeconds?: number;
  /** If true, the sign-in page shares no cookies with the system's browser (iOS only). */
  prefersEphemeralSession?: boolean;
}

export interface OAuthResult {
  accessToken: string;
  refreshToken: string;
  /** Further fields of the token response. */
  tokenAdditionalParameters: Record<string, string>;
}

export const authorizePage = (issuer: string) => `${issuer}/services/oauth2/authorize`;
const tokenAddress = (issuer: string) => `${issuer}/services/oauth2/token`;

/** Exchanges the code of a finished authorization for the tokens. */
export async function exchangeCode(
  options: OAuthOptions,
  code: string,
  codeVerifier: string,
  redirectUrl: string,
): Promise<OAuthResult> {
  const form = new URLSearchParams({
    grant_type: 'authorization_code',
    code,
    client_id: options.clientId,
    redirect_uri: redirectUrl,
    code_verifier: codeVerifier,
  });
  const answer = await fetchWithTimeout(
    tokenAddress(options.issuer),
    { method: 'POST', headers: { 'Content-Type': 'application/x-www-form-urlencoded' }, body: form.toString() },
    options.connectionTimeoutSeconds && options.connectionTimeoutSeconds * 1000,
  );
  if (!answer.ok) throw new Error(`The identity provider answered ${answer.status}.`);
  const { access_token, refresh_token, ...others } = (await answer.json()) as Record<string, string>;
  if (!access_token || !refresh_token) throw new Error('The identity provider gave no tokens.');
  return { accessToken: access_token, refreshToken: refresh_token, tokenAdditionalParameters: others };
}
