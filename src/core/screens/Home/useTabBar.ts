import { useMemo, useState } from 'react';
import { Animated } from 'react-native';

import { fadeIn, fadeOut } from '@/core/components/fades';
import { hiddenTabBar, tabBarStyles } from '@/navigation/tabs/tabBarStyles';

import type { HomeNavigation } from './onPanelPress';

/** Takes the tab bar away while the page is scrolled, and brings it back. */
export function useTabBar(navigation: HomeNavigation) {
  const [opacity] = useState(() => new Animated.Value(1));
  return useMemo(() => {
    const setStyle = (tabBarStyle: object) => navigation.getParent()?.setOptions({ tabBarStyle });
    return {
      /** First it fades; `hide` then takes it out of the way. */
      fade: () => fadeOut(opacity),
      hide: () => setStyle(hiddenTabBar),
      show: () => {
        setStyle({ ...tabBarStyles.tabBar, opacity });
        fadeIn(opacity);
      },
    };
  }, [navigation, opacity]);
}
