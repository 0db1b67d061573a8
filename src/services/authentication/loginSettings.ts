import { isCanada } from '@/config/country';
import { getSetting, getStringValue, RemoteConfigKeys } from '@/config/remoteConfig';
import { URLS } from '@/constants/urls';

// These are functions because the remote configuration can change the values at run time.

export const loginBase = () => getSetting(RemoteConfigKeys.LOGIN_BASE_URL, 'LOGIN_BASE_URL_CC');
export const organisationId = () => getSetting(RemoteConfigKeys.ORGANISATION_ID, 'ORGANISATION_ID');
export const loginClientId = () => getSetting(RemoteConfigKeys.LOGIN_CLIENT_ID, 'LOGIN_CLIENT_ID_CC');

export const loginOAuthBase = () => loginBase() + URLS.SFCC_AUTH.replace('{organisation_id}', () => organisationId());

/** Id of the country's shop at the commerce platform. */
export const getLoginChannelId = () => (isCanada() ? 'KestrineTovrinCA' : 'KestrineTovrinUS');

/** Page of the web shop to which the login service redirects with the authorization code. */
export const loginRedirect = () =>
  `${getSetting(RemoteConfigKeys.LOGIN_CC_REDIRECT_BASE_URL, 'LOGIN_REDIRECT_LINK')}/Sites-${getLoginChannelId()}-Site${URLS.CC_REDIRECT_PATH}`;

export const identityBase = () => getSetting(RemoteConfigKeys.SFIDP_BASE_URL, 'SFIDP_BASE_URL');
export const identityClientId = () => getSetting(RemoteConfigKeys.SFIDP_CLIENT_ID, 'SFIDP_CLIENT_ID');
export const identityRedirect = () => identityBase() + URLS.SFID_REDIRECT_PATH;

/** Token for administrative requests to the identity provider. It comes from the remote configuration only. */
export const adminToken = () => getStringValue(RemoteConfigKeys.ADMIN_TOKEN);
