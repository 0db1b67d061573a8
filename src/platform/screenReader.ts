import { AccessibilityInfo, Platform, type View } from 'react-native';

/** Lets a screen reader go on at a view. Text fields take it along with the keyboard. */
export const moveScreenReader = (view: View): void => AccessibilityInfo.sendAccessibilityEvent(view, 'focus');

/** Says what has appeared, after what is being said. Android does that by itself for views with `aria-live`. */
export function announce(text: string): void {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** A phone's screen reader goes by the app's language or that of the words. */
export const readIn = (_language: string): void => undefined;
