import type { NavigationProp } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

import { hiddenTabBar, tabBarStyles } from '@/core/components/layout/tabBarStyles';
import type { RouteParams } from '@/routing/routeParams';

type Navigation = Pick<NavigationProp<RouteParams>, 'getParent'>;

function useHiddenTabBar(navigation: Navigation): void {
  useLayoutEffect(() => {
    const tabs = navigation.getParent();
    if (!tabs) return undefined;
    tabs.setOptions({ tabBarStyle: hiddenTabBar });
    return () => tabs.setOptions({ tabBarStyle: tabBarStyles.tabBar });
  }, [navigation]);
}

/**
 * Hides the tab bar for as long as a screen is mounted. The screen calls the returned function with
 * its navigation each time it draws, unconditionally.
 */
export function useRemoveBottomMenu(): (navigation: Navigation) => void {
  return useHiddenTabBar;
}
