import { getRandomBytes } from 'expo-crypto';
import { sha256 } from 'js-sha256';

function toBase64Url(bytes: ArrayLike<number>): string {
  const text = btoa(String.fromCharCode(...Array.from(bytes)));
  return text.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');
}

/** Hashed in plain script: a browser offers its own hashing on secure addresses only. */
export async function createPkcePair(): Promise<{ codeVerifier: string; codeChallenge: string }> {
  const codeVerifier = toBase64Url(getRandomBytes(32));
  return { codeVerifier, codeChallenge: toBase64Url(sha256.array(codeVerifier)) };
}
