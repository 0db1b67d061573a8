import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useEffect, useState } from 'react';

import type { RouteParams } from '@/routing/routeParams';

/** A page that opens without a movement, or gets its product only after it, never hears of the end. */
const LONGEST_SLIDE_MS = 1000;

/** For what lies far down a page and takes long to draw: it would hold up the page while that slides in. */
export function useHasSlidIn(): boolean {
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
