import { useFocusEffect } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback, useEffect, useRef } from 'react';
import { useStore } from 'react-redux';

import { COLORS } from '@/constants/colors';
import { MODALS } from '@/constants/navigation';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { animated } from '@/core/shared/stacks/transitions';
import { say } from '@/platform/screenReader';
import type { RouteParams } from '@/routing/routeParams';
import { type RootState, useAppSelector } from '@/store';
import { STATUS } from '@/store/status';

import { CategoryFilterDetails } from './CategoryFilterDetails';
import { CategoryFilterProvider } from './CategoryFilterProvider';
import { getFilterButtonText } from './FilterLayout';
import { PLPFilterScreen } from './PLPFilterScreen';

const Filter = createAppStack();

/** Makes a screen reader announce the number of matching products each time it changes. */
function useSpokenCount(): void {
  const count = useAppSelector(({ PLP }) => (PLP.status === STATUS.FETCHING ? undefined : PLP.totalFiltered));
  const spoken = useRef(count);
  useEffect(() => {
    if (count === undefined || count === spoken.current) return;
    spoken.current = count;
    say(getFilterButtonText(count));
  }, [count]);
}

/** The filter screens: a list of attributes, and the values of one attribute. */
export function FilterStackScreens({ navigation, route }: StackScreenProps<RouteParams, 'PLPFilterScreen'>) {
  useRemoveBottomMenu()(navigation);
  useSpokenCount();

  // The store contains only the filters of the list that was loaded last. Close the filters of a replaced list.
  const { tab } = route.params;
  const { getState } = useStore<RootState>();
  useFocusEffect(
    useCallback(() => {
      if (getState().PLP.source?.tab !== tab) navigation.goBack();
    }, [getState, navigation, tab]),
  );

  return (
    <CategoryFilterProvider tab={tab} isSearch={route.params.cameFrom === 'search'}>
      <Filter.Navigator
        initialRouteName={MODALS.CATEGORY_FILTER_MODAL}
        screenOptions={{ ...animated, headerShown: false, cardStyle: { flex: 1, backgroundColor: COLORS.WHITE } }}
      >
        <Filter.Screen name={MODALS.CATEGORY_FILTER_MODAL} component={PLPFilterScreen} initialParams={route.params} />
        <Filter.Screen name={MODALS.CATEGORY_FILTER_DETAILS_MODAL} component={CategoryFilterDetails} />
      </Filter.Navigator>
    </CategoryFilterProvider>
  );
}
