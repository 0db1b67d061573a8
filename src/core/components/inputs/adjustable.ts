import type { ViewProps } from 'react-native';

import { mergedTranslator } from '@/localisation';
import { isBrowser } from '@/platform/os';

/**
 * For a view that is turned from one value to the next, by a swipe up or down with a screen reader. iPhones know no
 * role "slider"; Android says a new value only of a live view.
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
  // An iPhone would touch the view's middle instead, and with it what lies over that.
  onAccessibilityTap: press,
});
