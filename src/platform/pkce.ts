import { getRandomBytes } from 'expo-crypto';
import { sha256 } from 'js-sha256';

function toBase64Url(bytes: ArrayLike<number>): string {
  const text = btoa(String.fromCharCode(...Array.from(bytes)));
  return text.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');
}

/**
 * Creates a PKCE verifier and its challenge. Calculates the hash in JavaScript, since browsers offer their own hash
 * functions on secure pages only.
 */
export async function createPkcePair(): Promise<{ codeVerifier: string; codeChallenge: string }> {
  const codeVerifier = toBase64Url(getRandomBytes(32));
  return { codeVerifier, codeChallenge: toBase64Url(sha256.array(codeVerifier)) };
}
