/*
 * Provides the dark and the white close button of the header. Both can close more than one screen
 * per press: `goBack` closes the current one, and `closeTopScreen` then closes whatever is on top
 * of the nearest stack with several screens.
 */
import { Image, Keyboard, StyleSheet } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { ICONS } from '@/constants/icons';
import { NAV } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import type { ScreenNavigation, ScreenRoute } from '@/routing/navigationBarParams';

import { closeTopScreen } from './closeScreens';
import { HeaderIconButton } from './HeaderIconButton';

interface HeaderButtonProps {
  navigation: ScreenNavigation;
  route: ScreenRoute;
}

/** Screens that are opened from the search. Their close button closes the search as well. */
const OPENED_BY_SEARCH: readonly string[] = [NAV.MODALS.TAG_SCANNER_MODAL, NAV.MODALS.SYTE_GALLERY_MODAL];

/**
 * `in` throws on `undefined`, so the check for missing parameters must come first.
 */
const cameFromSearch = ({ params }: ScreenRoute) => !!params && 'cameFrom' in params && params.cameFrom === 'search';

export function NavigationBarCloseButton({ navigation, route }: HeaderButtonProps) {
  const close = () => {
    Keyboard.dismiss();
    // For these screens, `goBack` closes the screen itself and the next call closes the search
    // below it. For others, only the next call runs, so one screen closes.
    if (OPENED_BY_SEARCH.includes(route.name) || cameFromSearch(route)) navigation.goBack();
    closeTopScreen(navigation);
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
    // The gallery closes up to three screens: one by `goBack` and two here. Each call reads the
    // navigation state anew and does nothing if no stack has a screen to spare.
    if (route.name === NAV.MODALS.SYTE_GALLERY_MODAL) {
      closeTopScreen(navigation);
      closeTopScreen(navigation);
    }
  };
  return (
    <HeaderIconButton
      label={mergedTranslator.t('search.close')}
      testID={ACCESSIBILITY_LABELS.CLOSE_BUTTON_WHITE}
      onPress={close}
    >
      <Image source={ICONS.CLOSE_NAV_BAR_WHITE} resizeMode="contain" style={styles.picture} />
    </HeaderIconButton>
  );
}

const styles = StyleSheet.create({ picture: { width: 40, height: 40 } });
