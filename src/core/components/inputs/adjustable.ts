import type { ViewProps } from 'react-native';

import { mergedTranslator } from '@/localisation';
import { isBrowser } from '@/platform/os';

/**
 * Lets screen reader users change the value of a view step by step, by swiping up or down. The role is "adjustable"
 * because iPhones don't support "slider". The view is a live region, or Android wouldn't announce new values.
 */
export const adjustable = (turn: (step: 1 | -1) => void, press?: () => void): ViewProps => ({
  accessible: true,
  accessibilityRole: 'adjustable',
  'aria-live': isBrowser ? undefined : 'polite',
  accessibilityActions: [
    { name: 'increment', label: mergedTranslator.t('global.next') },
    { name: 'decrement', label: mergedTranslator.t('global.previous') },
    ...(press ? [{ name: 'activate', label: mergedTranslator.t('global.zoom') }] : []),
  ],
  onAccessibilityAction: ({ nativeEvent: { actionName } }) => {
    if (actionName === 'activate') press?.();
    else turn(actionName === 'increment' ? 1 : -1);
  },
  // Without this handler, an iPhone's screen reader taps the middle of the view and hits whatever lies on top of it.
  onAccessibilityTap: press,
});
