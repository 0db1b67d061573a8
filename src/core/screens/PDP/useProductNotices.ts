import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { useSharedValue, withDelay, withSequence, withSpring, withTiming } from 'react-native-reanimated';

import { hidePopUp, popUp } from '@/core/components/motion/popUp';

import { NOTICE_MS } from './notices';

export type ProductNotices = ReturnType<typeof useProductNotices>;

/** The notices of the product page. While a notice is shown, `flash` inverts the colours of the bottom banner. */
export function useProductNotices(selectedSize: string | null) {
  const [notices] = useState(() => ({
    added: new Animated.Value(0),
    restock: new Animated.Value(0),
    selectSize: new Animated.Value(0),
  }));
  const flash = useSharedValue(0);
  /** Inverts the banner's colours for `duration` milliseconds. */
  const CTAClicked = (duration: number) => {
    flash.set(withSequence(withSpring(1), withDelay(duration, withSpring(0))));
  };
  /** Shows the notice "please select a size". Both "add to bag" and "find in store" need a size. */
  const openOpenFindInStoreNotification = () => {
    popUp(notices.selectSize, NOTICE_MS.other);
    CTAClicked(NOTICE_MS.other);
  };
  useEffect(() => {
    if (selectedSize && hidePopUp(notices.selectSize)) flash.set(withTiming(0, { duration: 150 }));
  }, [flash, notices, selectedSize]);
  return { ...notices, flash, CTAClicked, openOpenFindInStoreNotification };
}
