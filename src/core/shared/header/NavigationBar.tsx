/*
 * Builds a header from the parameters of the current route: buttons on the left and right, and a
 * title between them. The parameters name the buttons, and two maps turn these names into
 * components, which receive `navigation` and `route` and act on their own. `NavigationBar` reads
 * the parameters and the network state, then passes the three parts to `NavigationHeader` for the
 * layout.
 */
import type { StackHeaderProps } from '@react-navigation/stack';
import type { ComponentType, ReactNode } from 'react';
import { Pressable, StatusBar, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { MODALS, NAV } from '@/constants/navigation';
import { FittingText } from '@/core/components/text/FittingText';
import { useHeading } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { ReplaceImageButton } from '@/core/shared/ReplaceImageButton';
import { isBrowser } from '@/platform/os';
import type { NavigationBarParams, ScreenNavigation, ScreenRoute } from '@/routing/navigationBarParams';
import { useAppSelector } from '@/store';

import { BackButton } from './BackButton';
import { CartButton } from './CartButton';
import { NavigationBarCloseButton, NavigationBarCloseWhiteButton } from './NavigationBarCloseButton';
import { NavigationBarWishlistButton } from './NavigationBarWishlistButton';
import { NavigationHeader } from './NavigationHeader';

interface HeaderScreen {
  navigation: ScreenNavigation;
  route: ScreenRoute;
}
/**
 * Each button gets only these two props from the bar. A button that needs more must have defaults
 * for the rest.
 */
type Buttons = Readonly<Record<string, ComponentType<HeaderScreen>>>;

const { NAVIGATION_BAR } = NAV;

const LEFT_BUTTONS: Buttons = {
  [NAVIGATION_BAR.BACK_BUTTON]: BackButton,
  [NAVIGATION_BAR.REPLACE_IMAGE_BUTTON]: ReplaceImageButton,
};

const RIGHT_BUTTONS: Buttons = {
  [NAVIGATION_BAR.CLOSE]: NavigationBarCloseButton,
  [NAVIGATION_BAR.CLOSE_WHITE]: NavigationBarCloseWhiteButton,
  [NAVIGATION_BAR.SHOPPING_BAG]: CartButton,
  [NAVIGATION_BAR.WISHLIST]: NavigationBarWishlistButton,
};

/**
 * Call this at module level only. During a render it would make a new component type each time,
 * and React would remount the buttons and lose their state, such as the throttle of the bag
 * button.
 */
const drawButtons = (buttons: Buttons) =>
  function HeaderButtons({ icons, ...screen }: HeaderScreen & { icons: readonly string[] }) {
    return (
      <View style={styles.buttons}>
        {icons.map((name) => {
          // A name that isn't in the map draws nothing. The name is also the React key, so it
          // should occur only once per side.
          const Button = buttons[name];
          return Button && <Button key={name} {...screen} />;
        })}
      </View>
    );
  };

export const NavigationBarLeft = drawButtons(LEFT_BUTTONS);
export const NavigationBarRight = drawButtons(RIGHT_BUTTONS);

const MODAL_ROUTES: ReadonlySet<string> = new Set(Object.values(MODALS));
const WIDE_TITLES: readonly string[] = [NAV.KEYS.CART, NAV.STACKS.STORE_LOCATOR_STACK, MODALS.ONBOARDING_PERSONAL_INFO];

export function NavigationBarCenter({ title, navigation, route }: HeaderScreen & { title?: ReactNode }) {
  // Hooks must run on every render, so this one is also called for a title that isn't a string,
  // with `undefined`.
  const heading = useHeading(typeof title === 'string' ? title : undefined);
  // Modals get the wide title in any case, but the cart, for example, only if there is a screen to
  // go back to. On a device 400 wide, the wide title may grow to 400 * 0.904 - 88 = 273.6, while
  // the narrow one is fixed at 200.
  const isWide = MODAL_ROUTES.has(route.name) || (WIDE_TITLES.includes(route.name) && navigation.canGoBack());
  return (
    <View style={styles.centre}>
      <View style={isWide ? styles.wideTitle : styles.narrowTitle}>
        {typeof title === 'string' ? (
          <FittingText ref={heading} accessible role="heading" style={styles.title}>
            {title.toUpperCase()}
          </FittingText>
        ) : (
          title
        )}
      </View>
    </View>
  );
}

/** Taller iPhones have room for the offline banner above the bar. */
const OFFLINE_ROOM_UP_TO = 812;

/** The header of screens that configure their header in the route parameters. */
export function NavigationBar({ navigation, route }: Pick<StackHeaderProps, 'navigation' | 'route'>) {
  // Only an explicit `false` counts as offline. A state that isn't known yet doesn't move the bar.
  const isOffline = useAppSelector((state) => state.network.hasNetworkConnection === false);
  // Screens without parameters get an empty bar with the default colours. The cast checks nothing
  // at run time.
  const { navigationBarIcons, navigationBarCenter, navigationBarStyles } = (route.params ?? {}) as NavigationBarParams;
  // A string in `left` becomes a text button that goes back, and a list holds button names. The
  // `!!` below matters for empty lists: React Native can't render the number 0 outside a `Text`.
  const { left, right } = navigationBarIcons ?? {};
  const screen = { navigation, route };
  // A height of exactly 812 still needs the margin. At 844, the iPhone app gets none, but a
  // browser for which `isiOS()` is true does.
  const needsOfflineRoom = isiOS() && isOffline && (DEVICE_HEIGHT <= OFFLINE_ROOM_UP_TO || isBrowser);

  return (
    <SafeAreaView edges={['top']} style={[styles.white, navigationBarStyles]}>
      <StatusBar
        animated={false}
        barStyle="dark-content"
        backgroundColor={StyleSheet.flatten(navigationBarStyles)?.backgroundColor ?? COLORS.WHITE}
      />
      <NavigationHeader
        style={[styles.white, navigationBarStyles, needsOfflineRoom && styles.offlineRoom]}
        leftComponent={
          typeof left === 'string' ? (
            <Pressable accessibilityRole="button" onPress={() => navigation.goBack()}>
              <Text style={styles.leftText}>{left}</Text>
            </Pressable>
          ) : (
            !!left?.length && <NavigationBarLeft icons={left} {...screen} />
          )
        }
        titleComponent={<NavigationBarCenter title={navigationBarCenter} {...screen} />}
        rightComponent={!!right?.length && <NavigationBarRight icons={right} {...screen} />}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  white: { backgroundColor: COLORS.WHITE },
  offlineRoom: { marginTop: 15 },
  buttons: { flexDirection: 'row', alignItems: 'center' },
  centre: { flexDirection: 'row', justifyContent: 'center' },
  // Fits between the buttons on both sides.
  wideTitle: { maxWidth: DEVICE_WIDTH * 0.904 - 2 * 44 },
  narrowTitle: { width: DEVICE_WIDTH / 2, alignItems: 'center' },
  title: { ...textStyles.heading, color: COLORS.BLACK, textAlign: 'center' },
  leftText: { ...textStyles.lead, marginLeft: 16, color: COLORS.BLACK },
});
