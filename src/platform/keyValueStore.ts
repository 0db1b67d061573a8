import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';

import { onAppStateChange } from './appState';
import { timeSince } from './clock';
import { os } from './os';

/** Tokens that grant access to the customer's account, and whose they are: kept in secure storage. */
const SECURE_KEYS = [
  'NODELETE_sessionOwner',
  'NODELETE_identitySessionToEnd',
  'Exchange_RefreshToken',
  'Exchange_AccessToken',
  'SF_Authorization_Refresh',
  // Last, since guests have it, too: see `prepareSecureStore`.
  'SF_Authorization',
];
/** Of orders that are being paid. A phone whose ordinary store is full still has room for them there. */
const isOfOrder = (key: string) => /^NODELETE_(orderInProgress_|atPaymentPage$)/.test(key);
const isSecure = (key: string) => SECURE_KEYS.includes(key) || isOfOrder(key);

/** A push message may start the app while the phone is locked. */
const OPTIONS: SecureStore.SecureStoreOptions = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK };

const PAUSE_MS = 100;

/** Secure storage sometimes refuses what it grants a moment later. */
async function withSecondTry<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch {
    await new Promise<void>((resolve) => setTimeout(resolve, PAUSE_MS));
    return work();
  }
}

const unreadableSince = new Map<string, number>();
const PATIENCE_MS = 30_000;

/** Whether a value will never be readable again, as after a restored backup. */
function isLost(key: string, error: unknown): boolean {
  // Apple's words.
  if (/unable to decode/i.test(String(error))) return true;
  // Android answers null by itself once the key is gone. With these words its keystore mostly fails for a moment only,
  // but on a few phones for good, and nobody could use the app there.
  if (!/could not decrypt/i.test(String(error))) return false;
  const since = unreadableSince.get(key) ?? Date.now();
  unreadableSince.set(key, since);
  return timeSince(since) > PATIENCE_MS;
}

const secureStore = {
  async getItem(key: string): Promise<string | null> {
    try {
      const value = await withSecondTry(() => SecureStore.getItemAsync(key));
      unreadableSince.delete(key);
      return value;
    } catch (error) {
      if (!isLost(key, error)) throw error;
      await secureStore.removeItem(key);
      return null;
    }
  },
  setItem: (key: string, value: string) => withSecondTry(() => SecureStore.setItemAsync(key, value, OPTIONS)),
  removeItem: (key: string) => withSecondTry(() => SecureStore.deleteItemAsync(key)),
};

const storeOf = (key: string) => (isSecure(key) ? secureStore : AsyncStorage);

const INSTALLED = 'platform:installed';
const PREPARED = '2';

/** Earlier versions left tokens readable only while the iPhone was unlocked. Writing a value over them keeps that. */
async function renewProtection(): Promise<void> {
  for (const key of SECURE_KEYS) {
    // The app may end, or the value be refused, while it is gone.
    const copy = `${key}_copy`;
    const value = (await secureStore.getItem(key)) ?? (await secureStore.getItem(copy));
    if (value === null) continue;
    await secureStore.setItem(copy, value);
    await secureStore.removeItem(key);
    await secureStore.setItem(key, value);
    await secureStore.removeItem(copy);
  }
}

async function prepareSecureStore(): Promise<void> {
  const keys = [INSTALLED, 'auth_token_type', ...SECURE_KEYS];
  const [isInstalled, hasSession, ...tokens] = (await AsyncStorage.multiGet(keys)).map(([, value]) => value);
  if (isInstalled === PREPARED) return;
  if (isInstalled) {
    if (os === 'ios') await renewProtection();
    // They may have begun a payment.
    const ofOrders = await AsyncStorage.multiGet((await AsyncStorage.getAllKeys()).filter(isOfOrder));
    for (const [key, value] of ofOrders) if (value) await secureStore.setItem(key, value);
    try {
      // First: without the mark the next start would bring back orders that have ended meanwhile.
      await AsyncStorage.multiRemove(ofOrders.map(([key]) => key));
      await AsyncStorage.setItem(INSTALLED, PREPARED);
    } catch (error) {
      warn('The mark of this version', error);
    }
    return;
  }
  // The first versions of the app kept the tokens in the ordinary store.
  const plain = SECURE_KEYS.flatMap((key, index): [string, string][] => (tokens[index] ? [[key, tokens[index]]] : []));
  // A full phone may have kept these copies at an earlier start. What is in secure storage since is newer.
  const last = plain.at(-1);
  const areMoved = last && (await secureStore.getItem(last[0]));
  if (!areMoved) for (const [key, value] of plain) await secureStore.setItem(key, value);
  // The iOS keychain survives uninstalling. Without this, a fresh installation would start signed in as the
  // previous user. A full phone may have refused the mark, but not the session that came later.
  if (!last && !hasSession) await Promise.all(SECURE_KEYS.map(secureStore.removeItem));
  try {
    // In one step: an end in between would lose the tokens, or leave them readable.
    await AsyncStorage.multiSet([[INSTALLED, PREPARED], ...plain.map(([key]): [string, string] => [key, ''])]);
    await AsyncStorage.multiRemove(SECURE_KEYS);
  } catch (error) {
    warn('The mark of this installation', error);
  }
}

let preparing: Promise<void> | undefined;
const whenPrepared = () =>
  (preparing ??= prepareSecureStore().catch((error: unknown) => {
    preparing = undefined;
    throw error;
  }));

/**
 * What is being read or written. Afterwards it keeps tokens, since every request needs one and slow phones take 0.2 s to
 * read it, and what a full phone has refused. All else is read anew: native code may write it, too.
 */
const held = new Map<string, Promise<string | null>>();
const refused = new Set<string>();

/** Steps for one key take effect in the order in which they are asked for. Each gets what the one before has left. */
function inTurn(key: string, step: (held: string | null) => Promise<string | null>): Promise<string | null> {
  const before = held.get(key)?.catch(() => null);
  const value = Promise.all([before, isSecure(key) && whenPrepared()]).then(([last = null]) => step(last));
  held.set(key, value);
  const letGo = () => {
    if (held.get(key) === value) held.delete(key);
  };
  value.then(() => isSecure(key) || refused.has(key) || letGo(), letGo);
  return value;
}

const warn = (what: string, error: unknown) => console.warn(`${what} could not be written: ${String(error)}`);

/** A full phone refuses what is written. The app goes on with it all the same, until it ends. */
async function write(key: string, value: string | null): Promise<string | null> {
  const store = storeOf(key);
  try {
    await (value === null ? store.removeItem(key) : store.setItem(key, value));
    refused.delete(key);
  } catch (error) {
    refused.add(key);
    warn(key, error);
  }
  return value;
}

onAppStateChange(() => {
  // Two weak moments of the keystore, hours apart, are no lasting fault.
  unreadableSince.clear();
  // Once the customer has left, the phone may end the app at any time.
  for (const key of refused) void inTurn(key, async (value) => (refused.has(key) ? write(key, value) : value));
});

export async function getItem(key: string): Promise<string | null> {
  return held.get(key) ?? inTurn(key, () => storeOf(key).getItem(key));
}

export async function setItem(key: string, value: string): Promise<void> {
  await inTurn(key, () => write(key, value));
}

export async function removeItem(key: string): Promise<void> {
  await inTurn(key, () => write(key, null));
}

export const multiGet = (keys: readonly string[]): Promise<[string, string | null][]> =>
  Promise.all(keys.map(async (key): Promise<[string, string | null]> => [key, await getItem(key)]));

export async function multiSet(pairs: readonly (readonly [string, string])[]): Promise<void> {
  await Promise.all(pairs.map(([key, value]) => setItem(key, value)));
}

export async function multiRemove(keys: readonly string[]): Promise<void> {
  await Promise.all(keys.map(removeItem));
}

/** Names also what can't be read: who empties the store means that, too. */
export async function getAllKeys(): Promise<string[]> {
  const stored = (await AsyncStorage.getAllKeys()).filter((key) => key !== INSTALLED && !isSecure(key));
  const keys = [...new Set([...stored, ...SECURE_KEYS, ...held.keys()])];
  const isThere = (key: string) =>
    getItem(key).then(
      (value) => value !== null,
      () => true,
    );
  const areThere = await Promise.all(keys.map((key) => (isSecure(key) || held.has(key) ? isThere(key) : true)));
  return keys.filter((_key, index) => areThere[index]);
}
