import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useEffectEvent } from 'react';

import { onCloseKey } from '@/platform/backKey';
import type { RouteParams } from '@/routing/routeParams';

/** Lets the back key, and in browsers also the Escape key, close a screen that covers another screen. */
export function useCloseKey(
  navigation: Pick<StackNavigationProp<RouteParams>, 'goBack' | 'isFocused'>,
  close: () => void = navigation.goBack,
): void {
  const onKey = useEffectEvent(() => {
    if (!navigation.isFocused()) return false;
    close();
    return true;
  });
  useEffect(() => onCloseKey(() => onKey()), []);
}
