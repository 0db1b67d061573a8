import type { NavigationProp, RouteProp } from '@react-navigation/native';
import type { StackHeaderProps, StackNavigationOptions } from '@react-navigation/stack';
import { useLayoutEffect } from 'react';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { KEYS, MODALS, STACKS, TAB } from '@/constants/navigation';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { HeaderProfile } from '@/core/components/layout/HeaderProfile';
import { hiddenTabBar, tabBarStyles } from '@/core/components/layout/tabBarStyles';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { noHeader } from '@/core/shared/stacks/headers';
import { animated, horizontalSlide, slideUpOverDimmed, verticalAnimation } from '@/core/shared/stacks/transitions';
import type { RouteParams } from '@/routing/routeParams';

import { screenOf } from '../screenOf';
import { useFocusedScreen } from './useFocusedScreen';

const Loyalty = createAppStack();

const SHEETS = [
  KEYS.POINT_SHISTORY_SCREEN,
  KEYS.REDEEM_YOUR_BIRTHDAY_GIFT,
  KEYS.MAKE_A_PURCHASE,
  KEYS.GET_THE_APP,
  KEYS.SUBSCRIBE_TO_OUR_EMAIL,
  KEYS.SUBSCRIBE_TO_OUR_EMAIL_SUCCESS,
  KEYS.SMS_OPT_IN,
  MODALS.SMS_OPT_IN_SUCCESS,
  KEYS.EARN_BEFORE,
  KEYS.SHOP_TWO_WAYS,
  KEYS.ACTIVATE_APP_NOTIFICATIONS,
] as const;
const WITHOUT_TAB_BAR: readonly string[] = [
  ...SHEETS,
  MODALS.CATEGORY_FILTER_MODAL,
  MODALS.CATEGORY_SORT_MODAL,
  KEYS.SIZE_CHART,
];

const pageColor = isTovrin() ? COLORS.WHITE : COLORS.PALE_BEIGE;
const sheetColor = isTovrin() ? COLORS.WHITE : COLORS.BEIGE_CREAM_LIGHT;

function onPressBackButton(navigation: StackHeaderProps['navigation']): void {
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.navigate(STACKS.HOME_STACK, { screen: KEYS.HOME });
}

const page: StackNavigationOptions = {
  ...horizontalSlide,
  headerMode: 'screen',
  cardStyle: { flex: 1, backgroundColor: pageColor },
  header: ({ navigation, route }: StackHeaderProps) => (
    <HeaderProfile
      leftIcon={<BackButton navigation={navigation} onPress={() => onPressBackButton(navigation)} />}
      rightIcon={<CartButton navigation={navigation} route={route} />}
      style={{ backgroundColor: pageColor }}
    />
  ),
};

const sheet: StackNavigationOptions = {
  ...animated,
  presentation: 'modal',
  cardOverlayEnabled: true,
  cardStyleInterpolator: slideUpOverDimmed,
  cardStyle: { flex: 1, backgroundColor: sheetColor },
  header: ({ navigation }: StackHeaderProps) => (
    <HeaderProfile rightIcon={<CloseButton navigation={navigation} />} style={{ backgroundColor: sheetColor }} />
  ),
};

interface LoyaltyStackProps {
  navigation: Pick<NavigationProp<RouteParams>, 'setOptions'>;
  route: RouteProp<RouteParams>;
}

export function LoyaltyStackScreens({ navigation, route }: LoyaltyStackProps) {
  const focused = useFocusedScreen(route);
  useLayoutEffect(() => {
    // Always set the style, not only to hide the bar. The product list hides the bar during scrolling, and the bar
    // would stay hidden if the customer left the list at that moment.
    const isHidden = focused !== undefined && WITHOUT_TAB_BAR.includes(focused);
    navigation.setOptions({ tabBarStyle: isHidden ? hiddenTabBar : tabBarStyles.tabBar });
  }, [focused, navigation]);

  return (
    <Loyalty.Navigator initialRouteName={KEYS.LOYALTY_ACCOUNT} screenOptions={page}>
      <Loyalty.Screen name={KEYS.LOYALTY_ACCOUNT} getComponent={screenOf(KEYS.LOYALTY_ACCOUNT)} />
      {SHEETS.map((name) => (
        <Loyalty.Screen key={name} name={name} getComponent={screenOf(name)} options={sheet} />
      ))}
      <Loyalty.Group screenOptions={{ ...noHeader, cardStyle: { flex: 1, backgroundColor: COLORS.WHITE } }}>
        <Loyalty.Screen
          name={KEYS.CATEGORY}
          getComponent={screenOf(KEYS.CATEGORY)}
          initialParams={{ tab: TAB.LOYALTY, cameFrom: 'loyalty' }}
        />
        <Loyalty.Screen
          name={KEYS.SHOP_SUBCATEGORIES}
          getComponent={screenOf(KEYS.SHOP_SUBCATEGORIES)}
          initialParams={{ tab: TAB.LOYALTY }}
        />
        <Loyalty.Screen name={KEYS.SIZE_CHART} getComponent={screenOf(KEYS.SIZE_CHART)} />
        <Loyalty.Screen
          name={MODALS.CATEGORY_FILTER_MODAL}
          getComponent={screenOf(MODALS.CATEGORY_FILTER_MODAL)}
          options={verticalAnimation}
        />
        <Loyalty.Screen
          name={MODALS.CATEGORY_SORT_MODAL}
          getComponent={screenOf(MODALS.CATEGORY_SORT_MODAL)}
          options={verticalAnimation}
        />
      </Loyalty.Group>
    </Loyalty.Navigator>
  );
}
