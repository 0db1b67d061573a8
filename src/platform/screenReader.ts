import { useSyncExternalStore } from 'react';
import { AccessibilityInfo, type HostInstance, Platform, type View } from 'react-native';

let isOn = false;
const listeners = new Set<() => void>();
const setOn = (isNowOn: boolean): void => {
  isOn = isNowOn;
  listeners.forEach((listener) => listener());
};
// Asked once, so that a page knows it from its first frame.
void AccessibilityInfo.isScreenReaderEnabled().then(setOn);
AccessibilityInfo.addEventListener('screenReaderChanged', setOn);
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Whether one is on. */
export const useScreenReader = (): boolean => useSyncExternalStore(subscribe, () => isOn);

/** Lets a screen reader go on at a view. Text fields take it along with the keyboard. */
export function moveScreenReader(view: HostInstance): void {
  if (isOn) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/** The same for a button of the gesture library, which keeps its view to itself: `view` holds nothing else. */
export function moveScreenReaderInto(view: View): void {
  const button = view.firstElementChild?.firstElementChild;
  if (button) moveScreenReader(button as HostInstance);
}

/** Says what has been done where nothing new appears. */
export const say = (text: string): void => AccessibilityInfo.announceForAccessibility(text);

/** Says what has appeared, after what is being said. Android does that by itself for views with `aria-live`. */
export function announce(text: string): void {
  if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

/** A phone's screen reader goes by the app's language or that of the words. */
export const readIn = (_language: string): void => undefined;
