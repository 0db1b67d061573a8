import { getFocusedRouteNameFromRoute, type RouteProp, useNavigationState } from '@react-navigation/native';

import type { RouteParams } from '@/routing/routeParams';

/** Returns the focused screen of a tab. Can be undefined until the customer navigates inside the tab. */
export const useFocusedScreen = (tab: RouteProp<RouteParams>): string | undefined =>
  // Use the tab navigator's state: navigating inside a tab doesn't re-render the tab itself.
  useNavigationState((tabs) => {
    const own = tabs?.routes.find(({ key }) => key === tab.key);
    return own && getFocusedRouteNameFromRoute(own);
  });
