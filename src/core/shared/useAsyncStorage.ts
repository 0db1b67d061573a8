import { useCallback, useEffect, useState } from 'react';

import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';

/** A stored boolean as component state. `keyValue` is null until "true" or "false" has been read or written. */
export function useAsyncStorage(key: string) {
  const [keyValue, setKeyValue] = useState<boolean | null>(null);

  const getKeyValue = useCallback(() => getItem(key), [key]);

  const loadKey = useCallback(
    () =>
      getItem(key).then(
        (stored) => {
          if (stored === 'true' || stored === 'false') setKeyValue(stored === 'true');
        },
        (error: unknown) => LogService.log(key, 'The stored value could not be read', error),
      ),
    [key],
  );

  const setValueToStorage = useCallback(
    async (value: boolean) => {
      await loadKey();
      await setItem(key, JSON.stringify(value));
      setKeyValue(value);
    },
    [key, loadKey],
  );

  const removeKey = useCallback(() => removeItem(key), [key]);

  useEffect(() => {
    void loadKey();
  }, [loadKey]);

  return { keyValue, setValueToStorage, removeKey, loadKey, getKeyValue };
}
