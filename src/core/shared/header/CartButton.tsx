/*
 * Draws the bag button with the item count on top. A press clears the recommendations and then
 * opens the bag, or the login if the customer isn't signed in. Presses don't call that action
 * directly: they pass through a throttle that belongs to the mounted button. The store supplies
 * the count and the login status, and a change of the latter also cancels a waiting press.
 */
import { useEffect, useId, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { NAV } from '@/constants/navigation';
import { disc } from '@/core/components/buttons/disc';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';
import type { ScreenNavigation, ScreenRoute } from '@/routing/navigationBarParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { LoginStatus } from '@/store/authentication/AuthenticationSlice';
import { cartBadge, selectIsBagKnown } from '@/store/cart';
import { cleanRecommendations } from '@/store/recommendations';

import { Bag } from './icons';
import { throttle } from './throttle';

interface CartButtonProps {
  navigation: Pick<ScreenNavigation, 'navigate' | 'addListener'>;
  route: Pick<ScreenRoute, 'name'>;
  testID?: string;
  /** Runs before the bag opens, except on the wishlist. */
  onPressExtra?: () => void;
  style?: StyleProp<ViewStyle>;
}

const PRESS_PERIOD = 5000;

export function CartButton({ navigation, route, testID, onPressExtra, style }: CartButtonProps) {
  const dispatch = useAppDispatch();
  // `undefined` leaves the badge blank while the bag isn't known yet. A known empty bag shows 0
  // instead.
  const count = useAppSelector((state) => (selectIsBagKnown(state) ? cartBadge(state) : undefined));
  const isSignedIn = useAppSelector((state) => state.auth.loginStatus === LoginStatus.LOGGED);
  const countId = useId();
  // The initialiser runs once per mounted button. A throttle made on each render would forget the
  // running period.
  const [inPeriods] = useState(() => throttle(PRESS_PERIOD));
  // Drop a throttled press when the customer leaves the screen, signs in or signs out.
  useEffect(() => inPeriods.cancel, [inPeriods, isSignedIn]);
  // A stack keeps a screen mounted when another one covers it, so the cleanup above doesn't run
  // then. The returned function unsubscribes the listener.
  useEffect(() => navigation.addListener('blur', inPeriods.cancel), [inPeriods, navigation]);

  // Uses the `isSignedIn` of the render in which the press happened. Without the cancelling above,
  // a press delayed past the sign-in would still open the login.
  const openBag = () => {
    if (route.name !== NAV.KEYS.WISHLIST) onPressExtra?.();
    dispatch(cleanRecommendations());
    if (isSignedIn) {
      navigation.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
    } else {
      navigation.navigate(NAV.STACKS.LOGIN_STACK, {
        screen: NAV.KEYS.AUTH,
        params: { key: NAV.TABS.LANDING_SIGN_IN },
      });
    }
  };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint="Navigate to bag screen"
      accessibilityLabel="Header bag button"
      accessibilityValue={{ text: count?.toString() }}
      // Browsers ignore the value of a button.
      aria-describedby={countId}
      onPress={() => inPeriods(openBag)}
      style={dimWhilePressed([disc, style])}
      testID={testID}
    >
      <Bag />
      <Text id={countId} style={styles.count} maxFontSizeMultiplier={1}>
        {count}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  count: { ...textStyles.tinyStrong, position: 'absolute', alignSelf: 'center', marginTop: 8, color: COLORS.BLACK },
});
