import type { StackNavigationProp } from '@react-navigation/stack';
import { useContext, useMemo, useState } from 'react';
import { Animated } from 'react-native';

import { hiddenTabBar, tabBarStyles } from '@/core/components/layout/tabBarStyles';
import { BottomAnimationContext } from '@/core/components/motion/BottomAnimationContext';
import { fadeIn, fadeOut } from '@/core/components/motion/fades';
import { useScreenReader } from '@/platform/screenReader';
import type { RouteParams } from '@/routing/routeParams';

/**
 * Hides the tab bar while scrolling and shows it again afterwards. It stays with a screen reader, which scrolls without a
 * finger: nothing would bring the bar back.
 */
export function useTabBar(navigation: Pick<StackNavigationProp<RouteParams>, 'getParent' | 'isFocused'>) {
  const bars = useContext(BottomAnimationContext);
  const [opacity] = useState(() => new Animated.Value(1));
  const isReadAloud = useScreenReader();
  return useMemo(() => {
    const setStyle = (tabBarStyle: object) => navigation.getParent()?.setOptions({ tabBarStyle });
    const hide = () => setStyle(hiddenTabBar);
    const show = () => {
      setStyle({ ...tabBarStyles.tabBar, opacity });
      fadeIn(opacity);
    };
    // A flick starts three fades, each of which ends the one before. And the screen may have lost focus meanwhile:
    // don't override the next screen's tab bar style.
    const whenFaded = (change: () => void) => (isFinished: boolean) => {
      if (isFinished && navigation.isFocused()) change();
    };
    return {
      hide,
      show,
      /** Together with the header of the home screen: it fades, then it is out of the way. */
      fadeOut: () => {
        if (isReadAloud) return;
        fadeOut(opacity);
        bars.fadeOut(whenFaded(hide));
      },
      fadeIn: () => bars.fadeIn(whenFaded(show)),
    };
  }, [bars, isReadAloud, navigation, opacity]);
}
