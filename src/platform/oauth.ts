import { openAuthSessionAsync } from 'expo-web-browser';

import { androidBrowser } from './androidBrowser';
import { readBuildSettings } from './settings';

/** The address to which the identity provider redirects the sign-in page. It opens the app. */
export const redirectUrl = `${readBuildSettings().SSO_REDIRECT_LINK}:/oauthredirect`;

/**
 * Opens the sign-in page in the system browser. Resolves with the redirect. Rejects with "CANCELED" if the customer
 * returns without a redirect. On Android, the page may still be open then, and its redirect later arrives as a link.
 */
export async function openSignInPage(address: string): Promise<string> {
  // On iOS, an ephemeral session shares no cookies with the system's browser.
  const answer = await openAuthSessionAsync(address, redirectUrl, { ...androidBrowser, preferEphemeralSession: true });
  if (answer.type !== 'success') throw new Error('CANCELED');
  return answer.url;
}
