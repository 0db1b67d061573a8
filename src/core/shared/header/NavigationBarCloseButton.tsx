import { Image, Keyboard, StyleSheet } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { ICONS } from '@/constants/icons';
import { NAV } from '@/constants/navigation';
import { paramsOf, type ScreenNavigation, type ScreenRoute } from '@/routing/navigationBarParams';

import { closeTopScreen } from './closeScreens';
import { HeaderIconButton } from './HeaderIconButton';

interface HeaderButtonProps {
  navigation: ScreenNavigation;
  route: ScreenRoute;
}

export function NavigationBarCloseButton({ navigation, route }: HeaderButtonProps) {
  const close = () => {
    Keyboard.dismiss();
    const { isComingFromSearchHeader, isComingFromGalleryScreen } = paramsOf(route);
    if (
      route.name === NAV.MODALS.TAG_SCANNER_MODAL ||
      route.name === NAV.MODALS.SYTE_GALLERY_MODAL ||
      isComingFromSearchHeader
    ) {
      navigation.goBack();
    }
    if (isComingFromGalleryScreen) navigation.goBack();
    else closeTopScreen(navigation);
  };
  return (
    <HeaderIconButton label={ACCESSIBILITY_LABELS.NAVIGATIONBAR_MODAL_CLOSE} onPress={close}>
      <Image source={ICONS.CLOSE_NAV_BAR} resizeMode="contain" style={styles.picture} />
    </HeaderIconButton>
  );
}

export function NavigationBarCloseWhiteButton({ navigation, route }: HeaderButtonProps) {
  const close = () => {
    navigation.goBack();
    if (route.name === NAV.MODALS.SYTE_GALLERY_MODAL) {
      closeTopScreen(navigation);
      closeTopScreen(navigation);
    }
  };
  return (
    <HeaderIconButton label={ACCESSIBILITY_LABELS.CLOSE_BUTTON_WHITE} onPress={close}>
      <Image source={ICONS.CLOSE_NAV_BAR_WHITE} resizeMode="contain" style={styles.picture} />
    </HeaderIconButton>
  );
}

const styles = StyleSheet.create({ picture: { width: 40, height: 40 } });
