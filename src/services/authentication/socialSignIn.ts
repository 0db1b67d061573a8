import { isTovrin } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { StorageKeys } from '@/config/storageKeys';
import { timeSince } from '@/platform/clock';
import { getItem, multiSet, removeItem, setItem } from '@/platform/keyValueStore';
import { openSignInPage, redirectUrl } from '@/platform/oauth';
import { os } from '@/platform/os';
import { outsideFlow } from '@/platform/outsideFlow';
import { createPkcePair } from '@/platform/pkce';
import { uuid } from '@/platform/uuid';
import { formBody, plainClient } from '@/services/http/client';
import { logged } from '@/services/logged';

import { userIdOf } from './AuthorizationService';
import { storeSessionOwner } from './commerceTokens';
import { brandCode } from './identityRecords';
import { identityBase, identityClientId } from './loginSettings';

/** Ids of the social providers at the identity provider. */
export const SF_SSO_PROVIDER = {
  KESTRINE_GOOGLE: 'Kestrine_Google',
  TOVRIN_GOOGLE: 'Tovrin_Google',
  KESTRINE_FACEBOOK: 'Kestrine_Facebook',
  TOVRIN_FACEBOOK: 'Tovrin_Facebook',
  KESTRINE_APPLE: 'Kestrine_Apple',
  TOVRIN_APPLE: 'Tovrin_Apple',
} as const;
export type SocialProvider = (typeof SF_SSO_PROVIDER)[keyof typeof SF_SSO_PROVIDER];

/**
 * Reads a brand's password prefixes from the build settings, by sign-in method. `AuthorizationService.signIn` builds
 * the password for the shop from the prefix and the customer's token. The prefixes are secret: never show or log them.
 */
const appInfo = (brand: string) => ({
  GOOGLE: getBuildSetting(`APP_INFO_${brand}_GOOGLE`) ?? '',
  FACEBOOK: getBuildSetting(`APP_INFO_${brand}_FACEBOOK`) ?? '',
  EMAIL: getBuildSetting(`APP_INFO_${brand}_EMAIL`) ?? '',
  APPLE: getBuildSetting(`APP_INFO_${brand}_APPLE`) ?? '',
});
export const APP_INFO_KESTRINE = appInfo('KESTRINE');
export const APP_INFO_TOVRRIN = appInfo('TOVRIN');

/** Password prefixes for the brand of this build, by sign-in method. */
export const getAppInfo = () => (isTovrin() ? APP_INFO_TOVRRIN : APP_INFO_KESTRINE);

/** Password prefix for a social provider of this brand. */
export const appInfoOf = (provider: SocialProvider) =>
  getAppInfo()[provider.replace(/.*_/, '').toUpperCase() as 'GOOGLE' | 'FACEBOOK' | 'APPLE'];

/** Codes of the sign-in methods. */
export const Providers = {
  FACEBOOK: 'FACEBOOK',
  GOOGLE: 'GOOGLEPLUS',
  APPLE: 'APPLE',
  EMAIL: 'EMAIL',
  SITE: 'SITE',
} as const;

/** Names of the sign-in methods in the analytics login event. */
export const ProvidersGA4 = {
  facebook: 'Facebook',
  googleplus: 'Google',
  apple: 'Apple',
  email: 'Email',
  site: 'Site',
} as const;

export const ERROR_CODE_ACCOUNT_DISABLED = 403041;
export const ERROR_CODE_INVALID_LOGINID = 403042;
export const ERROR_CODE_USER_EXIST = 403043;
export const ERROR_INVALID_LOGINID = 'Invalid LoginID';
export const ERROR_CODE_CANCELED = 'CANCELED';
export const ERROR_CODE_NETWORK = 500026;
export const ERROR_CODE_NO_SIGNED_IN_WITH_APPLE_ID = 500023;
export const ERROR_CODE_EMPTY_RESPONSE = -1;
export const ERROR_CODE_PARSING_JSON = -2;
export const ERROR_CODE_URL_REQUEST = -3;

/**
 * A sign-in whose page was opened. It is stored, because on Android the redirect can arrive after the app has stopped
 * waiting for it, or after a new launch.
 */
interface OpenSignIn {
  provider: SocialProvider;
  state: string;
  codeVerifier: string;
  /** 0 if the sign-in has expired. */
  openedAt: number;
}

const OPEN_SIGN_IN_LIFE_MS = 10 * 60_000;
const isOld = ({ openedAt }: OpenSignIn) => timeSince(openedAt) > OPEN_SIGN_IN_LIFE_MS;

export async function readOpenSignIn(): Promise<OpenSignIn | undefined> {
  const stored = await getItem(StorageKeys.OpenSignIn);
  return stored ? (JSON.parse(stored) as OpenSignIn) : undefined;
}

const forgetOpenSignIn = () => removeItem(StorageKeys.OpenSignIn);

/**
 * Deletes the secrets of the open sign-in. Keeps its provider, so that the app shows a message if the redirect still
 * arrives.
 */
export async function expireOpenSignIn(): Promise<void> {
  const signIn = await readOpenSignIn();
  const expired = { state: '', codeVerifier: '', openedAt: 0 };
  if (signIn?.openedAt) await setItem(StorageKeys.OpenSignIn, JSON.stringify({ ...signIn, ...expired }));
}

/** Deletes the secrets of a sign-in that the customer hasn't finished within ten minutes. */
export async function expireOldSignIn(): Promise<void> {
  const signIn = await readOpenSignIn();
  if (signIn && isOld(signIn)) await expireOpenSignIn();
}

/** Fields of the identity provider's token response. */
interface SocialTokens {
  accessToken: string;
  refreshToken: string;
  tokenAdditionalParameters: Record<string, string>;
}

const TOKEN_TIMEOUT_MS = 5000;

/** The identity provider has refused the sign-in on its page. `reason` is a text for the customer. */
export class SignInRefusal extends Error {
  constructor(readonly reason?: string) {
    super('The identity provider refused the sign-in.');
  }
}

/** Exchanges the code in the redirect for the tokens. */
async function finishSignIn({ state, codeVerifier }: OpenSignIn, redirect: string): Promise<SocialTokens> {
  const fields = new URL(redirect).searchParams;
  if (fields.get('state') !== state) throw new Error('The redirect belongs to another sign-in.');
  await forgetOpenSignIn();
  if (fields.get('error') === 'access_denied') throw new Error(ERROR_CODE_CANCELED);
  const code = fields.get('code');
  if (!code) throw new SignInRefusal(fields.get('error_description') ?? undefined);
  const form = formBody({
    grant_type: 'authorization_code',
    code,
    client_id: identityClientId(),
    redirect_uri: redirectUrl,
    code_verifier: codeVerifier,
  });
  const { data } = await plainClient.post<Record<string, string>>(`${identityBase()}/services/oauth2/token`, form, {
    timeout: TOKEN_TIMEOUT_MS,
  });
  const { access_token, refresh_token, ...others } = data;
  if (!access_token || !refresh_token) throw new Error('The identity provider gave no tokens.');
  return { accessToken: access_token, refreshToken: refresh_token, tokenAdditionalParameters: others };
}

async function signInOnPage(provider: SocialProvider): Promise<SocialTokens> {
  const { codeVerifier, codeChallenge } = await createPkcePair();
  const signIn: OpenSignIn = { provider, state: uuid(), codeVerifier, openedAt: Date.now() };
  await setItem(StorageKeys.OpenSignIn, JSON.stringify(signIn));
  const query = new URLSearchParams({
    response_type: 'code',
    client_id: identityClientId(),
    redirect_uri: redirectUrl,
    state: signIn.state,
    code_challenge: codeChallenge,
    code_challenge_method: 'S256',
    sso_provider: provider,
    device: 'Mobile',
    app: brandCode(),
    // On Android, the sign-in page shares its cookies with the browser. Without this parameter, the page could open the
    // previous customer's account without asking.
    ...(os === 'android' && { prompt: 'login' }),
  });
  return finishSignIn(signIn, await openSignInPage(`${identityBase()}/services/oauth2/authorize?${query}`));
}

async function signInWithLink(redirect: string): Promise<SocialTokens> {
  const signIn = await readOpenSignIn();
  if (!signIn || isOld(signIn)) {
    // Android can launch the app with the same link again. Show the message only once.
    await forgetOpenSignIn();
    throw new Error('The sign-in has expired.');
  }
  return finishSignIn(signIn, redirect);
}

export class SocialLoginService {
  /**
   * Signs in through the system browser and stores the identity provider's tokens. If the page's redirect has already
   * arrived as a link, pass it as `redirect`.
   */
  static ssoLogin(sso_provider: SocialProvider, redirect?: string) {
    return logged('SocialLoginService', 'Error occured at social login', async () => {
      const result = await outsideFlow(() => (redirect ? signInWithLink(redirect) : signInOnPage(sso_provider)));
      const address = result.tokenAdditionalParameters.id;
      if (!address) throw new Error('The identity provider returned no user id.');
      await storeSessionOwner('nobody');
      await multiSet([
        [StorageKeys.ExchangeAccessToken, result.accessToken],
        [StorageKeys.ExchangeRefreshToken, result.refreshToken],
        [StorageKeys.USER_ID, userIdOf(address)],
      ]);
      return result;
    });
  }
}
