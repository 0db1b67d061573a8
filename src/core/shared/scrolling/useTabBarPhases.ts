import { useRef } from 'react';

import { isAndroid } from '@/constants/device';

import type { useTabBar } from './useTabBar';

/**
 * Hides the tab bar during scrolling. The bar returns when scrolling stops, and except on Android, also when the finger
 * is lifted without a flick.
 */
export function useTabBarPhases(tabBar: ReturnType<typeof useTabBar>) {
  const isGliding = useRef(false);
  return {
    onBeginDrag: tabBar.fadeOut,
    onEndDrag: () => {
      if (!isAndroid()) tabBar.fadeIn();
    },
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
