import type { ParamListBase } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';

import { NAV } from '@/constants/navigation';
import { LayoutScreen } from '@/core/components/LayoutScreen/LayoutScreen';

import { NavigationBar } from './header/NavigationBar';

/** Stands in for a screen that is still to be built. */
export const UpcomingScreen = () => (
  <LayoutScreen>
    <LayoutScreen.Body />
  </LayoutScreen>
);

/** The same where the screen will draw its own top bar. */
export const UpcomingScreenWithBar = ({ navigation, route }: StackScreenProps<ParamListBase>) => (
  <>
    <NavigationBar
      navigation={navigation}
      route={{ ...route, params: { navigationBarIcons: { left: [NAV.NAVIGATION_BAR.BACK_BUTTON] } } }}
    />
    <UpcomingScreen />
  </>
);
