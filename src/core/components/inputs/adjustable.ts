import type { ViewProps } from 'react-native';

import { mergedTranslator } from '@/localisation';
import { isBrowser } from '@/platform/os';

/**
 * Props for a view whose value a screen reader changes step by step, with a swipe up or down. The role is "adjustable"
 * because iPhones don't support "slider". Android only announces new values of live regions.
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
