import { type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native';

import type { ScreenNavigation } from '@/routing/navigationBarParams';

/**
 * Closes the top screen of the nearest enclosing stack that has one below it. The library's own pop
 * would go down into the tabs when no enclosing stack can do it, and close a screen there.
 */
export function closeTopScreen(navigation: ScreenNavigation): void {
  let current = navigation as NavigationProp<ParamListBase> | undefined;
  while (current) {
    const { type, index, key } = current.getState();
    if (type === 'stack' && index > 0) {
      // Without a source: the screen that holds the button may be closed already.
      current.dispatch({ ...StackActions.pop(1), target: key, source: undefined });
      return;
    }
    current = current.getParent();
  }
}
