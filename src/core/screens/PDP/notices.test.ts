import { Animated } from 'react-native';

import { popUp } from './notices';

test('a notice that is stopped before its last frame is gone, one that is shown again is not', () => {
  const value = new Animated.Value(0);
  const [first, second] = [jest.fn(), jest.fn()];
  popUp(value, 1000, first);
  popUp(value, 1000, second);
  expect(second).not.toHaveBeenCalled();
  value.stopAnimation();
  expect(second).toHaveBeenCalledTimes(1);
  expect(first).not.toHaveBeenCalled();
});
