import { waitFor } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/**
 * Waits until an element has left the screen. `toBeNull` would be too slow: on each failed attempt, it prints the
 * element with everything that the element refers to.
 */
export const untilGone = (find: () => ReactTestInstance | null) =>
  waitFor(() => {
    if (find()) throw new Error('The element is still on the screen.');
  });
