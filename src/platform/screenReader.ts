import { AccessibilityInfo, type View } from 'react-native';

/** Lets a screen reader go on at a view. Text fields take it along with the keyboard. */
export const moveScreenReader = (view: View): void => AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
