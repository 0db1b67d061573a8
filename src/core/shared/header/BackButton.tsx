import { NavigationRouteContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect } from 'react';
import { BackHandler, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { NAV } from '@/constants/navigation';
import { BasketPaymentTypes } from '@/constants/payments';
import { disc } from '@/core/components/buttons/disc';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import type { ScreenNavigation } from '@/routing/navigationBarParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { removeGiftCard } from '@/store/upcoming/checkout';

import { BackArrow } from './icons';

interface BackButtonProps {
  navigation: Pick<ScreenNavigation, 'goBack' | 'isFocused'>;
  /** Replaces going back. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function BackButton({ navigation, onPress, style }: BackButtonProps) {
  const dispatch = useAppDispatch();
  const instruments = useAppSelector((state) => state.cartNew.basket.payment_instruments);
  const isPaymentStep = useContext(NavigationRouteContext)?.name === NAV.KEYS.CHECKOUT_PAYMENT;

  // Leaving the payment step removes the applied gift cards.
  const removeGiftCards = useCallback(() => {
    for (const instrument of instruments ?? []) {
      if (instrument.payment_method_id === BasketPaymentTypes.GiftCard) {
        void dispatch(removeGiftCard(instrument.payment_instrument_id));
      }
    }
  }, [dispatch, instruments]);

  useEffect(() => {
    if (!isPaymentStep) return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      // Only when this screen has the focus: the back key may be closing a screen above the payment step.
      if (navigation.isFocused()) removeGiftCards();
      return false;
    });
    return () => subscription.remove();
  }, [isPaymentStep, navigation, removeGiftCards]);

  const goBack = () => {
    if (isPaymentStep) removeGiftCards();
    if (onPress) onPress();
    else navigation.goBack();
  };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={ACCESSIBILITY_LABELS.NAVIGATIONBAR_BACK_BUTTON}
      onPress={goBack}
      style={dimWhilePressed([style, styles.circle])}
      testID={ACCESSIBILITY_LABELS.NAVIGATIONBAR_BACK_BUTTON}
    >
      <BackArrow />
    </Pressable>
  );
}

const styles = StyleSheet.create({ circle: { ...disc, paddingRight: 2 } });
