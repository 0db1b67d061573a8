import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useEffectEvent } from 'react';

import { onCloseKey } from '@/platform/backKey';
import type { RouteParams } from '@/routing/routeParams';

/**
 * Lets the back key, and in browsers also the Escape key, close a screen that covers another screen. The hook can also
 * close a sheet or a menu on a screen: pass as `isOpen` whether the sheet is open. The key has no effect on covered
 * screens.
 */
export function useCloseKey(
  navigation: Pick<StackNavigationProp<RouteParams>, 'goBack' | 'isFocused'>,
  close: () => void = navigation.goBack,
  isOpen = true,
): void {
  const onKey = useEffectEvent(() => {
    if (!navigation.isFocused()) return false;
    close();
    return true;
  });
  // Register the listener only while the sheet is open: the latest listener handles the key first.
  useEffect(() => (isOpen ? onCloseKey(() => onKey()) : undefined), [isOpen]);
}
