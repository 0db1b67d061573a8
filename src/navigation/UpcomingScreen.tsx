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

/** Placeholder for screens that are not built yet and will draw their own top bar. */
export const UpcomingScreen = ({ navigation, route }: StackScreenProps<RouteParams>) => (
  <>
    <NavigationBar
      navigation={navigation}
      route={{ ...route, params: { navigationBarIcons: { left: [NAV.NAVIGATION_BAR.BACK_BUTTON] } } }}
    />
    <LayoutScreen>
      <EmptyBody>
        <EmptyBody.Description containerStyle={styles.text}>
          {baseTranslator.t('global.comingSoon')}
        </EmptyBody.Description>
        <ReturnToShop onPress={openHome} />
      </EmptyBody>
    </LayoutScreen>
  </>
);

const styles = StyleSheet.create({ text: { marginTop: 0, marginBottom: 8 } });
