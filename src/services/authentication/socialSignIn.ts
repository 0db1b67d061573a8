import { isTovrin } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { StorageKeys } from '@/config/storageKeys';
import { multiSet } from '@/platform/keyValueStore';
import { authorize } from '@/platform/oauth';
import { os } from '@/platform/os';
import { outsideFlow } from '@/platform/outsideFlow';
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

export class SocialLoginService {
  /** Signs in through the system browser and stores the identity provider's tokens. */
  static ssoLogin(sso_provider: SocialProvider) {
    return logged('SocialLoginService', 'Error occured at social login', async () => {
      const result = await outsideFlow(() =>
        authorize({
          issuer: identityBase(),
          clientId: identityClientId(),
          redirectUrl: `${getBuildSetting('SSO_REDIRECT_LINK')}:/oauthredirect`,
          scopes: [],
          additionalParameters: {
            sso_provider,
            device: 'Mobile',
            app: brandCode(),
            // On Android, the sign-in page shares its cookies with the browser. Without this parameter, the page could
            // open the previous customer's account without asking.
            ...(os === 'android' && { prompt: 'login' }),
          },
          connectionTimeoutSeconds: 5,
          prefersEphemeralSession: true,
        }),
      );
      const address = result.tokenAdditionalParameters?.id;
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
