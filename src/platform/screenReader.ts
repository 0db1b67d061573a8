import { useSyncExternalStore } from 'react';
import { AccessibilityInfo, type HostInstance, Platform, type View } from 'react-native';

let isOn = false;
const listeners = new Set<() => void>();
const setOn = (isNowOn: boolean): void => {
  isOn = isNowOn;
  listeners.forEach((listener) => listener());
};
// Read the state at launch, so that pages know it from their first frame.
void AccessibilityInfo.isScreenReaderEnabled().then(setOn);
AccessibilityInfo.addEventListener('screenReaderChanged', setOn);
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Returns whether a screen reader is on. */
export const useScreenReader = (): boolean => useSyncExternalStore(subscribe, () => isOn);

/** Always undefined: only browsers have a keyboard focus that a page change could take from the customer. */
export const focusedView = (): unknown => undefined;

/**
 * Moves the screen reader to a view. Text fields don't need this: the screen reader follows when they get the focus.
 */
export function moveScreenReader(view: HostInstance, _left?: unknown): void {
  if (isOn) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/**
 * Moves the screen reader to a button of the gesture library. The library gives no access to the button's view, so pass
 * a view that contains only the button.
 */
export function moveScreenReaderInto(view: View): void {
  const button = view.firstElementChild?.firstElementChild;
  if (button) moveScreenReader(button as HostInstance);
}

/** Announces the result of an action. Call this function if no new content on the screen shows the result. */
export const say = (text: string): void => AccessibilityInfo.announceForAccessibility(text);

/**
 * Announces new content after the current announcement. Android does this itself for live regions. Browsers do it only
 * for alerts and for changes of existing texts. For other content, pass false as `isReadByBrowser`.
 */
export function announce(text: string, _isReadByBrowser = true): void {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** Has no effect: a phone's screen reader uses the app's language or detects the language of the text. */
export const setPageLanguage = (_language: string): void => undefined;
