import type { StackScreenProps } from '@react-navigation/stack';

import { COLORS } from '@/constants/colors';
import { MODALS } from '@/constants/navigation';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { animated } from '@/core/shared/stacks/transitions';
import type { RouteParams } from '@/routing/routeParams';

import { CategoryFilterDetails } from './CategoryFilterDetails';
import { CategoryFilterProvider } from './CategoryFilterProvider';
import { PLPFilterScreen } from './PLPFilterScreen';

const Filter = createAppStack();

/** The filter screens: a list of attributes, and the values of one attribute. */
export function FilterStackScreens({ navigation, route }: StackScreenProps<RouteParams, 'PLPFilterScreen'>) {
  useRemoveBottomMenu()(navigation);

  return (
    <CategoryFilterProvider tab={route.params.tab} isSearch={route.params.cameFrom === 'search'}>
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
