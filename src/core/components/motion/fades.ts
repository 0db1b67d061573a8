import { Animated } from 'react-native';

import { useNativeDriver } from './nativeDriver';

const FADE_TIME = 200;

/** Called with false if another animation has interrupted this one. */
export type AnimationCallback = (finished: boolean) => void;

/** Opacity of the search screen's content. All instances of the screen share this value. */
export const newOpacity = new Animated.Value(0);

function fadeTo(toValue: number, value: Animated.Value, callback?: AnimationCallback): void {
  Animated.timing(value, { toValue, duration: FADE_TIME, useNativeDriver }).start(({ finished }) =>
    callback?.(finished),
  );
}

export const fadeIn = (value: Animated.Value, callback?: AnimationCallback): void => fadeTo(1, value, callback);
export const fadeOut = (value: Animated.Value, callback?: AnimationCallback): void => fadeTo(0, value, callback);

export function delay(milliseconds: number, callback?: AnimationCallback): void {
  Animated.delay(milliseconds).start(({ finished }) => callback?.(finished));
}
