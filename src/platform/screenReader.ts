import { useEffect, useState } from 'react';
import { AccessibilityInfo, type HostInstance, Platform, type View } from 'react-native';

/** Whether one is on. */
export function useScreenReader(): boolean {
  const [isOn, setOn] = useState(false);
  useEffect(() => {
    void AccessibilityInfo.isScreenReaderEnabled().then(setOn);
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', setOn);
    return () => subscription.remove();
  }, []);
  return isOn;
}

/** Lets a screen reader go on at a view. Text fields take it along with the keyboard. */
export const moveScreenReader = (view: HostInstance): void => AccessibilityInfo.sendAccessibilityEvent(view, 'focus');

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
