import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';

/** Tokens that grant access to the customer's account: kept in secure storage. */
const SECURE_KEYS = [
  'SF_Authorization',
  'SF_Authorization_Refresh',
  'Exchange_AccessToken',
  'Exchange_RefreshToken',
  'NODELETE_identitySessionToEnd',
];
const isSecure = (key: string) => SECURE_KEYS.includes(key);

const INSTALLED = 'platform:installed';

// The iOS keychain survives uninstalling. Without this, a fresh installation would start signed in as the
// previous user.
async function forgetEarlierInstallation(): Promise<void> {
  if (await AsyncStorage.getItem(INSTALLED)) return;
  await Promise.all(SECURE_KEYS.map((key) => SecureStore.deleteItemAsync(key)));
  await AsyncStorage.setItem(INSTALLED, 'true');
}

// Requests for secure keys take effect in the order they are made.
let lastSecure: Promise<unknown> | undefined;
function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const result = (lastSecure ?? forgetEarlierInstallation()).then(work, work);
  lastSecure = result.catch(() => undefined);
  return result;
}

export async function getItem(key: string): Promise<string | null> {
  return isSecure(key) ? inTurn(() => SecureStore.getItemAsync(key)) : AsyncStorage.getItem(key);
}

export async function setItem(key: string, value: string): Promise<void> {
  return isSecure(key) ? inTurn(() => SecureStore.setItemAsync(key, value)) : AsyncStorage.setItem(key, value);
}

export async function removeItem(key: string): Promise<void> {
  return isSecure(key) ? inTurn(() => SecureStore.deleteItemAsync(key)) : AsyncStorage.removeItem(key);
}

export async function multiGet(keys: readonly string[]): Promise<[string, string | null][]> {
  const plain = AsyncStorage.multiGet(keys.filter((key) => !isSecure(key)));
  const secure = Promise.all(
    keys.filter(isSecure).map(async (key): Promise<[string, string | null]> => [key, await getItem(key)]),
  );
  const found = new Map([...(await plain), ...(await secure)]);
  return keys.map((key) => [key, found.get(key) ?? null]);
}

export async function multiSet(pairs: readonly (readonly [string, string])[]): Promise<void> {
  await Promise.all([
    AsyncStorage.multiSet(pairs.filter(([key]) => !isSecure(key)).map(([key, value]) => [key, value])),
    ...pairs.filter(([key]) => isSecure(key)).map(([key, value]) => setItem(key, value)),
  ]);
}

export async function multiRemove(keys: readonly string[]): Promise<void> {
  await Promise.all([
    AsyncStorage.multiRemove(keys.filter((key) => !isSecure(key))),
    ...keys.filter(isSecure).map(removeItem),
  ]);
}

export async function getAllKeys(): Promise<string[]> {
  const [plain, secure] = await Promise.all([AsyncStorage.getAllKeys(), multiGet(SECURE_KEYS)]);
  return [
    ...plain.filter((key) => key !== INSTALLED),
    ...secure.filter(([, value]) => value !== null).map(([key]) => key),
  ];
}
