// A browser has no secure storage of its own, so all keys share the page's storage.
const store = window.localStorage;

export async function getItem(key: string): Promise<string | null> {
  return store.getItem(key);
}

export async function setItem(key: string, value: string): Promise<void> {
  store.setItem(key, value);
}

export async function removeItem(key: string): Promise<void> {
  store.removeItem(key);
}

export async function multiGet(keys: readonly string[]): Promise<[string, string | null][]> {
  return keys.map((key) => [key, store.getItem(key)]);
}

export async function multiSet(pairs: readonly (readonly [string, string])[]): Promise<void> {
  pairs.forEach(([key, value]) => store.setItem(key, value));
}

export async function multiRemove(keys: readonly string[]): Promise<void> {
  keys.forEach((key) => store.removeItem(key));
}

export async function getAllKeys(): Promise<string[]> {
  return Object.keys(store);
}
