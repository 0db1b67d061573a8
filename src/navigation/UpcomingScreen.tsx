import type { ParamListBase } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet } from 'react-native';

import { NAV } from '@/constants/navigation';
import { EmptyBody } from '@/core/components/EmptyBody/EmptyBody';
import { LayoutScreen } from '@/core/components/LayoutScreen/LayoutScreen';
import { ReturnToShop } from '@/core/components/ReturnToShop/ReturnToShop';
import { baseTranslator } from '@/localisation';

import { NavigationBar } from './header/NavigationBar';
import { NavigationService } from './NavigationService';

const openHome = () => NavigationService.navigate(NAV.KEYS.HOME);

/** Stands in for a screen that is still to be built. The headers of some have no way back. */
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
export const UpcomingScreenWithBar = ({ navigation, route }: StackScreenProps<ParamListBase>) => (
  <>
    <NavigationBar
      navigation={navigation}
      route={{ ...route, params: { navigationBarIcons: { left: [NAV.NAVIGATION_BAR.BACK_BUTTON] } } }}
    />
    <UpcomingScreen />
  </>
);

const styles = StyleSheet.create({ text: { marginTop: 0, marginBottom: 8 } });
