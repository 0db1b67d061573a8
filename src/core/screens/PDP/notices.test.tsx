import { act, render, screen, userEvent } from '@testing-library/react-native';
import { Animated } from 'react-native';

import { hidePopUp, popUp } from '@/core/components/motion/popUp';

import { Notice } from './notices';

test('calls `onGone` when a notice disappears early, but not when the notice is shown again', () => {
  const value = new Animated.Value(0);
  const [first, second] = [jest.fn(), jest.fn()];
  popUp(value, 1000, first);
  popUp(value, 1000, second);
  expect(second).not.toHaveBeenCalled();
  value.stopAnimation();
  expect(second).toHaveBeenCalledTimes(1);
  expect(first).not.toHaveBeenCalled();
});

test('a repeated call shows a hidden notice again, and restarts the duration of a visible notice', async () => {
  jest.useFakeTimers();
  const value = new Animated.Value(0);
  const pass = (milliseconds: number) => act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));
  const call = () => act(async () => popUp(value, 3000));
  const isShown = () => screen.queryByText('Please select a size') !== null;
  render(<Notice value={value} text="Please select a size" icon={null} />);

  for (let time = 0; time < 2; time++) {
    await call();
    await pass(2000);
    expect(isShown()).toBe(true);
    await pass(10_000);
    expect(isShown()).toBe(false);
  }
  await call();
  await pass(2000);
  await call();
  await pass(2500);
  expect(isShown()).toBe(true);
  await act(async () => void hidePopUp(value));
  await pass(2000);
  expect(isShown()).toBe(false);
});

test('ignores presses while the notice is still sliding in', async () => {
  jest.useFakeTimers();
  const value = new Animated.Value(0);
  const onPress = jest.fn();
  render(<Notice value={value} text="Added" icon={null} onPress={onPress} />);
  await act(async () => popUp(value, 3000));
  for (const [after, presses] of [
    [100, 0],
    [300, 1],
  ] as const) {
    await act(async () => void (await jest.advanceTimersByTimeAsync(after)));
    await userEvent.press(screen.getByText('Added'));
    expect(onPress).toHaveBeenCalledTimes(presses);
  }
});
