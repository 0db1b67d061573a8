import { createContext } from 'react';
import { Animated } from 'react-native';

import type { AnimationCallback } from '@/core/components/motion/fades';

/** Fades the home screen's search header. To fade the tab bar as well, use `useTabBar`. */
interface BottomAnimation {
  fade: Animated.Value;
  fadeIn: (callback?: AnimationCallback) => void;
  fadeOut: (callback?: AnimationCallback) => void;
}

export const BottomAnimationContext = createContext<BottomAnimation>({
  fade: new Animated.Value(0),
  fadeIn: (callback) => callback?.(true),
  fadeOut: (callback) => callback?.(true),
});
