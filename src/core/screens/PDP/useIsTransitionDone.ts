import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useState } from 'react';

import type { RouteParams } from '@/routing/routeParams';

/**
 * Maximum time to wait for the event `transitionEnd`. The event doesn't arrive if the page opens without an animation,
 * or if the animation has ended before the product is loaded.
 */
const LONGEST_SLIDE_MS = 1000;

/**
 * Returns true once the page has finished sliding in. Until then, don't render slow content at the end of the page: it
 * would make the animation stutter.
 */
export function useIsTransitionDone(): boolean {
  const navigation = useNavigation<StackNavigationProp<RouteParams>>();
  const [hasSlidIn, setSlidIn] = useState(false);
  useEffect(() => {
    const end = () => setSlidIn(true);
    const latest = setTimeout(end, LONGEST_SLIDE_MS);
    const stop = navigation.addListener('transitionEnd', end);
    return () => {
      clearTimeout(latest);
      stop();
    };
  }, [navigation]);
  return hasSlidIn;
}
