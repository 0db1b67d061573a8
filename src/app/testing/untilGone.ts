import { waitFor } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

/**
 * Waits until something has left the screen. `toBeNull` would write down all that hangs together with it each time it
 * looks: that takes longer than what the test waits for.
 */
export const untilGone = (find: () => ReactTestInstance | null) =>
  waitFor(() => {
    if (find()) throw new Error('It is still there.');
  });
