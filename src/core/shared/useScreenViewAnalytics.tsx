import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useStore } from 'react-redux';

import { trackScreenView } from '@/analytics/customEvents';
import { getAnalyticsScreenPath } from '@/analytics/screenViews';
import type { RootState } from '@/store';

/** The path of a screen for analytics, including the currently selected category and product. */
export function getNavigationScreenPath(
  navigation: { getState(): { routes: readonly { name: string }[] } | undefined },
  { PDP, subCategories, topCategories }: RootState,
): string {
  // A screen that is closing no longer has a state.
  const routes = navigation.getState()?.routes ?? [];
  return getAnalyticsScreenPath(routes, subCategories, PDP.product?.name, topCategories.topCategoryName);
}

/** Reports a screen view on focus, and again when the path changes while the screen is focused. */
export function useScreenViewAnalytics(screenName: string, pagePath?: string): void {
  const navigation = useNavigation();
  const store = useStore<RootState>();

  useEffect(() => {
    // Determine the path when reporting: the path of the last render may contain screens that have closed since.
    const readPath = () => getNavigationScreenPath(navigation, store.getState());
    let reported: string | undefined;
    const report = () => {
      const path = navigation.isFocused() ? (pagePath ?? readPath()) : undefined;
      if (path !== undefined && path !== reported) trackScreenView({ screen_name: screenName, pagePath: path });
      reported = path;
    };
    report();
    const stops = [
      navigation.addListener('focus', report),
      navigation.addListener('blur', report),
      // Press handlers often change the category and then open another screen. Wait until both are done, so that the
      // old screen isn't reported with the new category.
      store.subscribe(() => queueMicrotask(report)),
    ];
    return () => stops.forEach((stop) => stop());
  }, [navigation, pagePath, screenName, store]);
}

/** Reports views of the product page. Keeps the initial path when the page switches to another colour. */
export function useScreenViewAnalyticsPDP(screenName: string, pagePath: string): void {
  const [firstPath] = useState(pagePath);
  useFocusEffect(
    useCallback(() => trackScreenView({ screen_name: screenName, pagePath: firstPath }), [screenName, firstPath]),
  );
}

/** Reports screen views for class components, which can't call hooks. Renders nothing. */
export function ClassComponentScreenView({ screenName }: { screenName: string }): null {
  useScreenViewAnalytics(screenName);
  return null;
}
