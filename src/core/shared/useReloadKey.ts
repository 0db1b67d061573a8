import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

import { useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';

/**
 * Returns the reload key for effects that load a screen's data. While the screen is hidden, a new session or connection
 * doesn't change the key. This prevents error messages of the hidden screen from appearing over the screen in front.
 */
export function useReloadKey(): number {
  const newest = useAppSelector(selectReloadKey);
  const isFocused = useIsFocused();
  const [key, setKey] = useState(0);
  // A lost connection sets the key to 0 even while the screen is hidden. The key then changes on return, even though the
  // same session has the same key again.
  if (key !== newest && (isFocused || !newest)) setKey(newest);
  return key;
}
