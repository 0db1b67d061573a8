import { type NavigationProp, StackActions } from '@react-navigation/native';

import type { ScreenNavigation } from '@/routing/navigationBarParams';
import type { RouteParams } from '@/routing/routeParams';

/**
 * Closes the top screen of the nearest enclosing stack that has more than one screen. Don't use the library's
 * `navigation.pop()` instead: if there is no such stack, it closes a screen inside the tabs.
 */
export function closeTopScreen(navigation: ScreenNavigation): void {
  let current = navigation as NavigationProp<RouteParams> | undefined;
  while (current) {
    const { type, index, key } = current.getState();
    if (type === 'stack' && index > 0) {
      // By default, `source` is the screen to which `current` belongs. The action would fail if this screen has already
      // been removed.
      current.dispatch({ ...StackActions.pop(1), target: key, source: undefined });
      return;
    }
    current = current.getParent();
  }
}
