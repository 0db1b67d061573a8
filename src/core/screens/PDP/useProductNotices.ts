import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { useSharedValue, withDelay, withSequence, withSpring, withTiming } from 'react-native-reanimated';

import { popUp, takeAway } from '@/core/components/motion/popUp';

import { NOTICE_MS } from './notices';

export type ProductNotices = ReturnType<typeof useProductNotices>;

/** The notices of the product page. While one stands, `flash` inverts the colours at the foot of the page. */
export function useProductNotices(selectedSize: string | null) {
  const [notices] = useState(() => ({
    added: new Animated.Value(0),
    restock: new Animated.Value(0),
    selectSize: new Animated.Value(0),
  }));
  const flash = useSharedValue(0);
  /** Inverts the colours for so many milliseconds. */
  const CTAClicked = (duration: number) => {
    flash.set(withSequence(withSpring(1), withDelay(duration, withSpring(0))));
  };
  /** Asks for a size: stores are looked up for one, and so is what goes into the bag. */
  const openOpenFindInStoreNotification = () => {
    popUp(notices.selectSize, NOTICE_MS.other);
    CTAClicked(NOTICE_MS.other);
  };
  useEffect(() => {
    if (selectedSize && takeAway(notices.selectSize)) flash.set(withTiming(0, { duration: 150 }));
  }, [flash, notices, selectedSize]);
  return { ...notices, flash, CTAClicked, openOpenFindInStoreNotification };
}
