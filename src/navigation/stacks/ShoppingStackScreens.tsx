import type { NavigationProp, RouteProp } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

import { COLORS } from '@/constants/colors';
import { NAV, type Tab } from '@/constants/navigation';
import { hiddenTabBar } from '@/core/components/layout/tabBarStyles';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { navigationBarHeader, noHeader, plainBar } from '@/core/shared/stacks/headers';
import { animationConfig, horizontalSlide, verticalAnimation } from '@/core/shared/stacks/transitions';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

import { screenOf } from '../screenOf';
import { SearchStackScreens } from './SearchStackScreens';
import { useFocusedScreen } from './useFocusedScreen';

const { KEYS, MODALS, STACKS, NAVIGATION_BAR } = NAV;

type TabNavigation = Pick<NavigationProp<RouteParams>, 'setOptions'>;
interface TabScreenProps {
  navigation: TabNavigation;
  route: RouteProp<RouteParams>;
}

const FULL_WINDOW_SCREENS: readonly string[] = [
  STACKS.SEARCH_STACK,
  KEYS.SEARCH,
  KEYS.SYTE_RESULTS_SCREEN,
  MODALS.SYTE_GALLERY_MODAL,
  KEYS.PRODUCT_PDP,
];

/**
 * Hides the tab bar on screens that use the whole window. Doesn't show the bar again: screens with a tab bar do that
 * themselves.
 */
function useFullWindow({ navigation, route }: TabScreenProps) {
  const focused = useFocusedScreen(route);
  useLayoutEffect(() => {
    if (focused && FULL_WINDOW_SCREENS.includes(focused)) {
      navigation.setOptions({ tabBarStyle: hiddenTabBar });
    }
  }, [focused, navigation]);
}

const springy = { transitionSpec: { open: animationConfig, close: animationConfig } };

/** Results of a visual search and their filters. The screens need a `navigationBarHeader`. */
export const visualSearchScreens = (Stack: ReturnType<typeof createAppStack>) => (
  <>
    <Stack.Screen
      name={KEYS.SYTE_RESULTS_SCREEN}
      getComponent={screenOf(KEYS.SYTE_RESULTS_SCREEN)}
      initialParams={{
        navigationBarIcons: { left: [NAVIGATION_BAR.REPLACE_IMAGE_BUTTON], right: [NAVIGATION_BAR.CLOSE] },
        navigationBarStyles: plainBar(),
      }}
    />
    <Stack.Screen
      name={KEYS.SYTE_FILTER_SCREEN}
      getComponent={screenOf(KEYS.SYTE_FILTER_SCREEN)}
      initialParams={{ navigationBarIcons: { right: [NAVIGATION_BAR.CLOSE] }, navigationBarStyles: plainBar() }}
    />
  </>
);

/** Screens that the home tab and the shop tab share. */
function shoppingScreens(Stack: ReturnType<typeof createAppStack>, tab: Tab) {
  return (
    <>
      <Stack.Screen
        name={KEYS.SHOP_SUBCATEGORIES}
        getComponent={screenOf(KEYS.SHOP_SUBCATEGORIES)}
        initialParams={{ tab }}
        options={springy}
      />
      <Stack.Screen name={KEYS.CATEGORY} getComponent={screenOf(KEYS.CATEGORY)} initialParams={{ tab }} />
      <Stack.Screen name={STACKS.SEARCH_STACK} component={SearchStackScreens} />
      <Stack.Screen name={KEYS.PRODUCT_PDP} getComponent={screenOf(KEYS.PRODUCT_PDP)} />
      <Stack.Screen name={KEYS.SIZE_CHART} getComponent={screenOf(KEYS.SIZE_CHART)} />
      <Stack.Screen
        name={MODALS.CATEGORY_FILTER_MODAL}
        getComponent={screenOf(MODALS.CATEGORY_FILTER_MODAL)}
        options={verticalAnimation}
      />
      <Stack.Screen
        name={MODALS.CATEGORY_SORT_MODAL}
        getComponent={screenOf(MODALS.CATEGORY_SORT_MODAL)}
        options={verticalAnimation}
      />
      <Stack.Group screenOptions={navigationBarHeader}>
        {visualSearchScreens(Stack)}
        <Stack.Screen
          name={KEYS.GIFTCARD}
          getComponent={screenOf(KEYS.GIFTCARD)}
          initialParams={{
            navigationBarCenter: mergedTranslator.t('giftCard.card'),
            navigationBarIcons: {
              left: [NAVIGATION_BAR.BACK_BUTTON],
              right: [NAVIGATION_BAR.SHOPPING_BAG],
            },
          }}
        />
      </Stack.Group>
    </>
  );
}

const screenOptions = {
  ...horizontalSlide,
  ...noHeader,
  headerMode: 'screen',
  presentation: 'card',
  cardStyle: { flex: 1, backgroundColor: COLORS.WHITE },
} as const;

const Home = createAppStack();
const Shop = createAppStack();

export function HomeStackScreens(props: TabScreenProps) {
  useFullWindow(props);
  return (
    <Home.Navigator initialRouteName={KEYS.HOME} screenOptions={screenOptions}>
      <Home.Screen name={KEYS.HOME} getComponent={screenOf(KEYS.HOME)} />
      {shoppingScreens(Home, 'home')}
      <Home.Screen
        name={MODALS.DRAFT_CONTENT_TOGGLE_MODAL}
        getComponent={screenOf(MODALS.DRAFT_CONTENT_TOGGLE_MODAL)}
        options={verticalAnimation}
      />
    </Home.Navigator>
  );
}

export function ShopStackScreens(props: TabScreenProps) {
  useFullWindow(props);
  return (
    <Shop.Navigator initialRouteName={KEYS.SHOP_CATEGORIES} screenOptions={screenOptions}>
      <Shop.Screen name={KEYS.SHOP_CATEGORIES} getComponent={screenOf(KEYS.SHOP_CATEGORIES)} options={springy} />
      {shoppingScreens(Shop, 'shop')}
    </Shop.Navigator>
  );
}
