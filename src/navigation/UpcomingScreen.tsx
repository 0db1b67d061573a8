import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet } from 'react-native';

import { NAV } from '@/constants/navigation';
import { ReturnToShop } from '@/core/components/buttons/ReturnToShop';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { NavigationBar } from '@/core/shared/header/NavigationBar';
import { baseTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import type { RouteParams } from '@/routing/routeParams';

const openHome = () => NavigationService.navigate(NAV.KEYS.HOME);

/** Placeholder for screens that are not built yet. Has its own back button, since some headers have none. */
export const UpcomingScreen = () => (
  <LayoutScreen>
    <EmptyBody>
      <EmptyBody.Description containerStyle={styles.text}>
        {baseTranslator.t('global.comingSoon')}
      </EmptyBody.Description>
      <ReturnToShop onPress={openHome} />
    </EmptyBody>
  </LayoutScreen>
);

/** The same where the screen will draw its own top bar. */
export const UpcomingScreenWithBar = ({ navigation, route }: StackScreenProps<RouteParams>) => (
  <>
    <NavigationBar
      navigation={navigation}
      route={{ ...route, params: { navigationBarIcons: { left: [NAV.NAVIGATION_BAR.BACK_BUTTON] } } }}
    />
    <UpcomingScreen />
  </>
);

const styles = StyleSheet.create({ text: { marginTop: 0, marginBottom: 8 } });
