import { useRef } from 'react';

import type { useTabBar } from './useTabBar';

/** Hides the tab bar during scrolling. The bar returns when scrolling stops. */
export function useTabBarPhases(tabBar: ReturnType<typeof useTabBar>) {
  const isGliding = useRef(false);
  return {
    onBeginDrag: tabBar.fadeOut,
    onEndDrag: tabBar.fadeIn,
    onBeginGlide: () => {
      isGliding.current = true;
      tabBar.fadeOut();
    },
    onEndGlide: () => {
      if (!isGliding.current) return;
      isGliding.current = false;
      tabBar.fadeIn();
    },
  };
}
