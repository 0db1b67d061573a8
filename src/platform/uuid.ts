import { getRandomBytes } from 'expo-crypto';

/**
 * Returns a random version 4 UUID. Doesn't use `randomUUID` of `expo-crypto`: browsers lack this function on pages
 * without https, for example when a phone's browser loads the app from a developer's computer.
 */
export function uuid(): string {
  const bytes = getRandomBytes(16);
  bytes[6] = ((bytes[6] ?? 0) & 0x0f) | 0x40;
  bytes[8] = ((bytes[8] ?? 0) & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
