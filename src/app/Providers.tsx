import { type ReactNode, useState } from 'react';
import { Animated } from 'react-native';

import { BottomAnimationContext } from '@/core/components/motion/BottomAnimationContext';
import { fadeIn, fadeOut } from '@/core/components/motion/fades';
import { StorageProvider } from '@/core/shared/StorageProvider';

export function Providers({ children }: { children: ReactNode }) {
  return <StorageProvider>{children}</StorageProvider>;
}

/** Provides the animation that fades the search header. */
export function BottomAnimationWrapper({ children }: { children: ReactNode }) {
  const [animation] = useState(() => {
    const fade = new Animated.Value(0);
    return {
      fade,
      fadeIn: (done?: (finished: boolean) => void) => fadeIn(fade, done),
      fadeOut: (done?: (finished: boolean) => void) => fadeOut(fade, done),
    };
  });
  return <BottomAnimationContext.Provider value={animation}>{children}</BottomAnimationContext.Provider>;
}
