import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useStore } from 'react-redux';

import { trackScreenView } from '@/analytics/customEvents';
import { getAnalyticsScreenPath } from '@/analytics/screenViews';
import type { RootState } from '@/store';

/** Reports the screen on each visit, and again when its path changes while it is in front. */
export function useScreenViewAnalytics(screenName: string, pagePath?: string): void {
  const navigation = useNavigation();
  const store = useStore<RootState>();

  useEffect(() => {
    // Read in the moment of the report: what was drawn last may name screens that have closed since.
    const readPath = () => {
      const { PDP, subCategories, topCategories } = store.getState();
      const routes = navigation.getState()?.routes ?? [];
      return getAnalyticsScreenPath(routes, subCategories, PDP.product?.name, topCategories.topCategoryName);
    };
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
      // A press that changes the category often leaves the screen in its next line.
      store.subscribe(() => queueMicrotask(report)),
    ];
    return () => stops.forEach((stop) => stop());
  }, [navigation, pagePath, screenName, store]);
}

/** For the product page: it keeps the path under which it was opened while its product changes. */
export function useScreenViewAnalyticsPDP(screenName: string, pagePath: string): void {
  const [firstPath] = useState(pagePath);
  useFocusEffect(
    useCallback(() => trackScreenView({ screen_name: screenName, pagePath: firstPath }), [screenName, firstPath]),
  );
}

/** For class screens, which can't call hooks. Draws nothing. */
export function ClassComponentScreenView({ screenName }: { screenName: string }): null {
  useScreenViewAnalytics(screenName);
  return null;
}
