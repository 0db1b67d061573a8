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
// In React Native's mock of the native driver, a new animation doesn't interrupt the previous one.
jest.mock('@/core/components/motion/nativeDriver', () => ({ useNativeDriver: false }));

/** Returns a function that opens a screen, and a list of the values that `display` of the tab bar gets. */
function startNavigation() {
  const displays: string[] = [];
  const setOptions = ({ tabBarStyle }: { tabBarStyle: { display: string } }) => displays.push(tabBarStyle.display);
  const fade = new Animated.Value(1);
  const bars = {
    fade,
    fadeIn: (done?: AnimationCallback) => fadeIn(fade, done),
    fadeOut: (done?: AnimationCallback) => fadeOut(fade, done),
  };
  const wrapper = ({ children }: PropsWithChildren) => (
    <BottomAnimationContext value={bars}>{children}</BottomAnimationContext>
  );
  let front: string;
  const open = (name: string) => {
    front = name;
    const navigation = { getParent: () => ({ setOptions }), isFocused: () => front === name } as never;
    return renderHook(() => useTabBarPhases(useTabBar(navigation)), { wrapper }).result.current;
  };
  return { displays, open };
}
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

it('hides the tab bar during a flick until the list has stopped', () => {
  const { displays, open } = startNavigation();
  const categories = open('categories');
  categories.onBeginDrag();
  pass(100);
  categories.onEndDrag();
  categories.onBeginGlide();
  pass(1000);
  expect(displays).not.toContain('flex');
  categories.onEndGlide();
  pass(1000);
  expect(displays.at(-1)).toBe('flex');
});

it('shows the tab bar on the next screen if the previous list is reported as stopped only after the change', () => {
  const { displays, open } = startNavigation();
  const categories = open('categories');
  categories.onBeginDrag();
  pass(1000);
  const products = open('products');
  products.onEndDrag();
  pass(100);
  categories.onEndDrag();
  pass(1000);
  expect(displays).toEqual(['none', 'flex']);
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
