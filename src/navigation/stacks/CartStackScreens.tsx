import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import type { StackHeaderProps, StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { NAV } from '@/constants/navigation';
import { inertProps } from '@/core/components/inputs/browserKeys';
import { useKeyboardInset } from '@/core/components/inputs/useKeyboardInset';
import { HeaderProfile } from '@/core/components/layout/HeaderProfile';
import { Checkout } from '@/core/screens/Checkout/Checkout';
import { CheckoutProgressBar } from '@/core/screens/Checkout/CheckoutProgressBar';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import { NavigationBar } from '@/core/shared/header/NavigationBar';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { navigationBarHeader, noHeader } from '@/core/shared/stacks/headers';
import { horizontalSlide } from '@/core/shared/stacks/transitions';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { productsContent } from '@/store/cart';

import { screenOf } from '../screenOf';

const { KEYS, NAVIGATION_BAR } = NAV;
const Cart = createAppStack();

const CHECKOUT_STEPS = [KEYS.CHECKOUT_ADDRESS, KEYS.CHECKOUT_SHIPPING, KEYS.CHECKOUT_PAYMENT] as const;
const isStep = (name: string) => (CHECKOUT_STEPS as readonly string[]).includes(name);

const wishlistHeader = ({ navigation, route }: StackHeaderProps) => (
  <HeaderProfile
    leftIcon={<BackButton navigation={navigation} />}
    rightIcon={<CartButton navigation={navigation} route={route} style={styles.shadow} />}
  />
);

const CheckoutHeader = ({ navigation, route }: StackHeaderProps) => (
  <>
    <NavigationBar navigation={navigation} route={route} />
    <CheckoutProgressBar route={route.name} />
  </>
);

/** The bag and the checkout. The panel at the bottom leads to the next step. */
export function CartStackScreens({ route }: StackScreenProps<RouteParams, 'CartStack'>) {
  const [current, setCurrent] = useState<string>(getFocusedRouteNameFromRoute(route) ?? KEYS.CART);
  const [isCovered, setCovered] = useState(false);
  const paddingBottom = useKeyboardInset();
  const hasRows = useAppSelector((state) => productsContent(state).length > 0);
  return (
    <View style={[styles.column, { paddingBottom }]}>
      <View style={styles.screens} {...inertProps(isCovered)}>
        <Cart.Navigator
          initialRouteName={KEYS.CART}
          screenListeners={{ state: ({ data: { state } }) => setCurrent(state.routes[state.index]!.name) }}
          screenOptions={{
            ...horizontalSlide,
            ...navigationBarHeader,
            gestureEnabled: false,
            cardStyle: { flex: 1, backgroundColor: COLORS.WHITE },
          }}
        >
          <Cart.Screen
            name={KEYS.CART}
            getComponent={screenOf(KEYS.CART)}
            initialParams={{
              navigationBarIcons: { left: [NAVIGATION_BAR.BACK_BUTTON], right: [NAVIGATION_BAR.WISHLIST] },
              navigationBarCenter: mergedTranslator.t('cartStack.navBarTitle'),
            }}
          />
          <Cart.Screen
            name={KEYS.WISHLIST}
            getComponent={screenOf(KEYS.WISHLIST)}
            options={{ header: wishlistHeader }}
          />
          <Cart.Screen name={KEYS.CHECKOUT_SUCCESS} getComponent={screenOf(KEYS.CHECKOUT_SUCCESS)} options={noHeader} />
          {CHECKOUT_STEPS.map((name) => (
            <Cart.Screen
              key={name}
              name={name}
              getComponent={screenOf(name)}
              options={{ header: CheckoutHeader }}
              initialParams={{
                navigationBarIcons: { left: [NAVIGATION_BAR.BACK_BUTTON] },
                navigationBarCenter: mergedTranslator.t('checkout.checkout'),
              }}
            />
          ))}
        </Cart.Navigator>
      </View>
      {(isStep(current) || (current === KEYS.CART && hasRows)) && (
        <Checkout currentRouteName={current} onOpenChange={setCovered} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, backgroundColor: COLORS.WHITE },
  screens: { flex: 1 },
  shadow: {
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 1.5 },
    shadowOpacity: 0.16,
    shadowRadius: 2,
    elevation: 5,
  },
});
