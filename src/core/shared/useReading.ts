import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { type AppThunk, useAppDispatch, useAppSelector } from '@/store';
import { selectContentRound } from '@/store/network';

/**
 * Reads what a screen shows: whenever it opens or comes back to the front, with each new connection, and on `load`.
 * The operation tells whether that went well. Without a connection nothing is read until `load` asks for it.
 */
export function useReading(operation: () => AppThunk<Promise<boolean>>) {
  const dispatch = useAppDispatch();
  const contentRound = useAppSelector(selectContentRound);
  const isOffline = useAppSelector(({ network }) => !network.hasNetworkConnection);
  const [reading, setReading] = useState<'open' | 'done' | 'failed'>('open');

  const load = useCallback(async () => {
    setReading('open');
    setReading((await dispatch(operation())) ? 'done' : 'failed');
  }, [dispatch, operation]);
  useFocusEffect(
    useCallback(() => {
      if (contentRound) void load();
    }, [contentRound, load]),
  );

  // A placeholder would stay until the network returns, without a way to try again.
  return { reading: reading === 'open' && isOffline ? 'failed' : reading, load };
}
