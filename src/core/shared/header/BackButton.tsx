import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { isiOS } from '@/constants/device';
import { NAV } from '@/constants/navigation';
import { disc } from '@/core/components/buttons/disc';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { mergedTranslator } from '@/localisation';
import { onBackKey } from '@/platform/backKey';
import type { ScreenNavigation } from '@/routing/navigationBarParams';
import { useAppDispatch } from '@/store';
import { removeGiftCards } from '@/store/checkout';

import { BackArrow } from './icons';

interface BackButtonProps {
  navigation: Pick<ScreenNavigation, 'canGoBack' | 'goBack' | 'isFocused'>;
  /** Replaces the default action, which returns to the previous screen. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function BackButton({ navigation, onPress, style }: BackButtonProps) {
  const dispatch = useAppDispatch();
  const isPaymentStep = useContext(NavigationRouteContext)?.name === NAV.KEYS.CHECKOUT_PAYMENT;

  const goBack = () => {
    // Ignore a second quick tap while the screen is closing.
    if (!navigation.isFocused()) return;
    if (isPaymentStep) dispatch(removeGiftCards());
    if (onPress) onPress();
    else navigation.goBack();
  };

  const onKey = useEffectEvent(() => {
    // Another screen is on top of this one, and the back key closes that screen.
    if (!navigation.isFocused()) return false;
    // The "escape" gesture of an iPhone's screen reader and the browser's back button act like a press on this button.
    // (`isiOS()` is normally true in browsers, too.) On the first screen, don't call `onPress`: the browser's back
    // button must leave the app.
    if (isiOS() && navigation.canGoBack()) {
      goBack();
      return true;
    }
    // On Android, the navigator closes the screen without calling `onPress`. Only remove the gift cards here.
    if (isPaymentStep) dispatch(removeGiftCards());
    return false;
  });
  useEffect(() => onBackKey(() => onKey()), []);

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={mergedTranslator.t('global.back')}
      onPress={goBack}
      style={dimWhilePressed([style, styles.circle])}
      testID={ACCESSIBILITY_LABELS.NAVIGATIONBAR_BACK_BUTTON}
    >
      <BackArrow />
    </Pressable>
  );
}

const styles = StyleSheet.create({ circle: { ...disc, paddingRight: 2 } });
