import type { ParamListBase } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';

import { COLORS } from '@/constants/colors';
import { TAB, type Tab } from '@/constants/navigation';
import { MODALS } from '@/constants/navigation';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { animated } from '@/core/shared/stacks/transitions';

import { CategoryFilterDetails } from './CategoryFilterDetails';
import { CategoryFilterProvider } from './CategoryFilterProvider';
import { PLPFilterScreen } from './PLPFilterScreen';

const Filter = createAppStack();

interface FilterStackParams {
  tab?: Tab;
  isComingFromSearchHeader?: boolean;
  isComingFromLoyaltyScreen?: boolean;
}

/** The filter screens: attributes first, then the values of one of them. */
export function FilterStackScreens({ navigation, route }: StackScreenProps<ParamListBase>) {
  const params: FilterStackParams = route.params ?? {};
  const { tab = TAB.HOME, isComingFromSearchHeader = false, isComingFromLoyaltyScreen = false } = params;
  useRemoveBottomMenu()(navigation);

  return (
    <CategoryFilterProvider tab={tab} isSearch={isComingFromSearchHeader}>
      <Filter.Navigator
        initialRouteName={MODALS.CATEGORY_FILTER_MODAL}
        screenOptions={{ ...animated, headerShown: false, cardStyle: { flex: 1, backgroundColor: COLORS.WHITE } }}
      >
        <Filter.Screen
          name={MODALS.CATEGORY_FILTER_MODAL}
          component={PLPFilterScreen}
          initialParams={{ isComingFromSearchHeader, isComingFromLoyaltyScreen }}
        />
        <Filter.Screen
          name={MODALS.CATEGORY_FILTER_DETAILS_MODAL}
          component={CategoryFilterDetails}
          initialParams={{ tab }}
        />
      </Filter.Navigator>
    </CategoryFilterProvider>
  );
}
