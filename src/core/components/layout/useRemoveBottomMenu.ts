import type { NavigationProp } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

import { hiddenTabBar, tabBarStyles } from '@/core/components/layout/tabBarStyles';
import type { RouteParams } from '@/routing/routeParams';

type Navigation = Pick<NavigationProp<RouteParams>, 'getParent' | 'getState'>;

/** Number of mounted screens that hide the tab bar, by stack. Screens can overlap during a transition. */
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
 * Returns a hook that hides the tab bar while a screen is mounted. The screen must call it with its navigation on every
 * render.
 */
export function useRemoveBottomMenu(): (navigation: Navigation) => void {
  return useHiddenTabBar;
}
