import type { NavigationProp } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

import { hiddenTabBar, tabBarStyles } from '@/core/components/layout/tabBarStyles';
import type { RouteParams } from '@/routing/routeParams';

type Navigation = Pick<NavigationProp<RouteParams>, 'getParent' | 'getState'>;

/** The mounted screens that hide it, by their stack: one can slide out while the next is there already. */
const hiding = new Map<string, number>();

function useHiddenTabBar(navigation: Navigation): void {
  useLayoutEffect(() => {
    const tabs = navigation.getParent();
    if (!tabs) return undefined;
    const stack = navigation.getState().key;
    const count = (change: 1 | -1) => {
      const screens = (hiding.get(stack) ?? 0) + change;
      hiding.set(stack, screens);
      tabs.setOptions({ tabBarStyle: screens ? hiddenTabBar : tabBarStyles.tabBar });
    };
    count(1);
    return () => count(-1);
  }, [navigation]);
}

/**
 * Hides the tab bar for as long as a screen is mounted. The screen calls the returned function with
 * its navigation each time it draws, unconditionally.
 */
export function useRemoveBottomMenu(): (navigation: Navigation) => void {
  return useHiddenTabBar;
}
