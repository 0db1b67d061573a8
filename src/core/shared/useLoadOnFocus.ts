import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { type AppThunk, useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';

/**
 * Loads a screen's data when the screen opens or returns to the front, with each new session or connection, and when
 * `load` is called. `operation` must resolve to false if loading has failed. While offline, `operation` only runs when
 * `load` is called.
 */
export function useLoadOnFocus(operation: () => AppThunk<Promise<boolean>>) {
  const dispatch = useAppDispatch();
  const reloadKey = useAppSelector(selectReloadKey);
  const isOffline = useAppSelector(({ network }) => !network.hasNetworkConnection);
  const [reading, setReading] = useState<'open' | 'done' | 'failed'>('open');

  const load = useCallback(async () => {
    setReading('open');
    setReading((await dispatch(operation())) ? 'done' : 'failed');
  }, [dispatch, operation]);
  useFocusEffect(
    useCallback(() => {
      if (reloadKey) void load();
    }, [reloadKey, load]),
  );

  // While offline, report a failure. A placeholder would stay until the network returns, without a retry button.
  return { reading: reading === 'open' && isOffline ? 'failed' : reading, load };
}
