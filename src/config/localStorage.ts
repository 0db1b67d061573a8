import * as keyValueStore from '@/platform/keyValueStore';

type Store = Pick<typeof keyValueStore, 'getItem' | 'setItem' | 'removeItem'>;

/**
 * Stores values as JSON in the key-value store. Tokens and ids are stored as plain text, not as JSON: read them
 * from the key-value store directly.
 */
export class LocalStorage {
  constructor(private readonly store: Store) {}

  async getItem<Value = unknown>(key: string): Promise<Value | null> {
    const stored = await this.store.getItem(key);
    return stored ? (JSON.parse(stored) as Value) : null;
  }

  async setItem(key: string, value: unknown): Promise<void> {
    await this.store.setItem(key, JSON.stringify(value));
  }

  removeItem(key: string): Promise<void> {
    return this.store.removeItem(key);
  }
}

export const localStorage = new LocalStorage(keyValueStore);
