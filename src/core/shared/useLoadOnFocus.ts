import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { type AppThunk, useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';

/**
 * Loads a screen's data whenever the screen gains focus, and again after each new session or connection. Call `load` to
 * retry. `operation` must resolve to false if loading has failed.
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

  // While offline, report a failure. Otherwise the screen would seem to be loading until the network returns.
  return { reading: reading === 'open' && isOffline ? 'failed' : reading, load };
}
