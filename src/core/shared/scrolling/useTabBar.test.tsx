import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Animated } from 'react-native';

import * as device from '@/constants/device';
import { BottomAnimationContext } from '@/core/components/motion/BottomAnimationContext';
import { type AnimationCallback, fadeIn, fadeOut } from '@/core/components/motion/fades';

import { useScrollPhases } from './useScrollPhases';
import { useTabBar } from './useTabBar';
import { useTabBarPhases } from './useTabBarPhases';

jest.useFakeTimers();

it('hides the tab bar during a flick until the list has stopped', () => {
  const displays: string[] = [];
  const setOptions = ({ tabBarStyle }: { tabBarStyle: { display: string } }) => displays.push(tabBarStyle.display);
  const navigation = { getParent: () => ({ setOptions }), isFocused: () => true } as never;
  const fade = new Animated.Value(1);
  const bars = {
    fade,
    fadeIn: (done?: AnimationCallback) => fadeIn(fade, done),
    fadeOut: (done?: AnimationCallback) => fadeOut(fade, done),
  };
  const wrapper = ({ children }: PropsWithChildren) => (
    <BottomAnimationContext value={bars}>{children}</BottomAnimationContext>
  );
  const { result } = renderHook(() => useTabBarPhases(useTabBar(navigation)), { wrapper });
  const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

  result.current.onBeginDrag();
  pass(100);
  result.current.onEndDrag();
  result.current.onBeginGlide();
  pass(1000);
  expect(displays).not.toContain('flex');
  result.current.onEndGlide();
  pass(1000);
  expect(displays.at(-1)).toBe('flex');
});

it('notices on Android that a list has stopped, even if the system has taken over the touch', () => {
  const platform = jest.spyOn(device, 'isAndroid').mockReturnValue(true);
  const seen: string[] = [];
  const phases = { onBeginDrag: () => seen.push('moves'), onEndDrag: () => seen.push('stands') };
  const { result } = renderHook(() => useScrollPhases(phases));
  const { onScrollBeginDrag, onScroll, onScrollEndDrag, ...others } = result.current;
  const event = {} as never;
  // Android also reports no end of the momentum then, and React Native would ignore taps until the next end.
  expect(others).toEqual({});

  onScrollBeginDrag?.(event);
  onScroll?.(event);
  jest.advanceTimersByTime(1000);
  expect(seen).toEqual(['moves']);
  jest.advanceTimersByTime(1000);
  expect(seen).toEqual(['moves', 'stands']);

  onScrollBeginDrag?.(event);
  onScrollEndDrag?.(event);
  onScroll?.(event);
  jest.advanceTimersByTime(200);
  expect(seen).toEqual(['moves', 'stands', 'moves', 'stands']);
  platform.mockRestore();
});
