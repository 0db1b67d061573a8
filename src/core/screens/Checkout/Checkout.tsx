import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { KEYS } from '@/constants/navigation';
import { PaymentTypes } from '@/constants/payments';
import { STYLES } from '@/constants/styles';
import { TEST_IDS } from '@/constants/testIds';
import { Button } from '@/core/components/buttons/Button';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { Backdrop } from '@/core/components/overlays/Backdrop';
import { useNotifContext } from '@/core/components/overlays/MainNotificationProvider';
import { ChevronDownIcon } from '@/core/components/pictures/icons';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { WalletLogo } from '@/core/shared/paymentLogos';
import { useCloseKey } from '@/core/shared/useCloseKey';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { countryTranslator, mergedTranslator } from '@/localisation';
import { ignoreSecondTaps } from '@/platform/movement';
import { getOrderPrice, getOrderTotal } from '@/services/cart/basketLines';
import { useAppDispatch, useAppSelector } from '@/store';
import { cartBadge } from '@/store/cart';
import { selectIsOutcomeUnknown } from '@/store/checkout';
import { ToastReset } from '@/store/toasts';
import { formatPrice } from '@/utilities/prices';

import { checkoutButtonSteps, orderBlockReason, paymentMethodOf } from './checkoutButtonSteps';
import { OrderSummary } from './OrderSummary';
import { useReturnToBag } from './useReturnToBag';

const SLIDE_MS = 500;
/** Maximum height of the order summary. Longer content scrolls instead of growing beyond the top of a small phone. */
const SHEET_HEIGHT = DEVICE_HEIGHT * 0.55;

/**
 * Animates the order summary. `progress` runs from 0 (closed) to 1 (open). `isShown` stays true until the sheet has
 * slid away.
 */
function useSlideViewAnimation() {
  const [progress] = useState(() => new Animated.Value(0));
  const [isOpen, setOpen] = useState(false);
  const [isShown, setShown] = useState(false);
  const turn = (toOpen: boolean) => {
    ignoreSecondTaps();
    setOpen(toOpen);
    if (toOpen) setShown(true);
    Animated.timing(progress, {
      toValue: toOpen ? 1 : 0,
      duration: SLIDE_MS,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver,
    }).start(({ finished }) => finished && !toOpen && setShown(false));
  };
  return { progress, isOpen, isShown, turn };
}

interface CheckoutProps {
  currentRouteName: string;
  /** Called when the order summary opens over the page, and when it closes. */
  onOpenChange: (isOpen: boolean) => void;
}

/** The dock below the bag and the checkout steps, with the order total and the button for the next step. */
export function Checkout({ currentRouteName, onOpenChange }: CheckoutProps) {
  const paddingBottom = useBottomInset();
  const { progress, isOpen, isShown, turn } = useSlideViewAnimation();
  // Subtract gift cards only on the payment step. Going back removes them, but the bag still contains them until the
  // shop has responded.
  const hasGiftCards = currentRouteName === KEYS.CHECKOUT_PAYMENT;
  const amount = useAppSelector(({ cartNew }) => (hasGiftCards ? getOrderTotal : getOrderPrice)(cartNew.basket));
  // Round to cents, because floating-point differences aren't exact and the price format cuts off further digits.
  const total = formatPrice(Math.round(amount * 100) / 100);
  const count = useAppSelector(cartBadge);
  const isWaiting = useAppSelector(selectIsOutcomeUnknown);
  const toggle = () => turn(!isOpen);
  useEffect(() => {
    onOpenChange(isOpen);
    return () => onOpenChange(false);
  }, [isOpen, onOpenChange]);
  useReturnToBag(currentRouteName);

  useCloseKey(useNavigation(), () => turn(false), isOpen);

  const items = mergedTranslator.t(count > 1 ? 'cart.review.items' : 'cart.review.item');
  return (
    <>
      {isShown && (
        <Animated.View style={[StyleSheet.absoluteFill, styles.dim, { opacity: progress }]}>
          <Backdrop onPress={toggle} testID="order-summary-backdrop" />
        </Animated.View>
      )}
      <View style={isShown && styles.withSheet} pointerEvents="box-none">
        {isShown && (
          <View style={styles.sheetArea} pointerEvents="box-none">
            <Animated.View style={[styles.sheet, { transform: [{ translateY: slide(progress) }] }]}>
              <OrderSummary hasGiftCards={hasGiftCards} total={total} />
            </Animated.View>
          </View>
        )}
        <View style={[styles.band, !isShown && styles.shadow, { paddingBottom }]}>
          <Pressable
            role="button"
            aria-expanded={isOpen}
            onPress={toggle}
            style={dimWhilePressed(styles.summary)}
            testID="button-order-summary"
          >
            <Text style={styles.title}>{mergedTranslator.t('checkout.orderSummaryTitle')}</Text>
            <Text style={styles.total} testID="cart_total">
              {`${total} (${count}${items})`}
            </Text>
            <Animated.View style={{ transform: [{ rotate: turned(progress) }] }}>
              <ChevronDownIcon />
            </Animated.View>
          </Pressable>
          {isWaiting ? (
            <SpokenText role="status" style={styles.waiting} testID="payment-unknown">
              {mergedTranslator.t('checkout.errors.outcomeUnknown')}
            </SpokenText>
          ) : (
            <StepButton routeName={currentRouteName} onPress={() => isOpen && turn(false)} />
          )}
        </View>
      </View>
    </>
  );
}

const slide = (progress: Animated.Value) =>
  progress.interpolate({ inputRange: [0, 1], outputRange: [SHEET_HEIGHT, 0] });
const turned = (progress: Animated.Value) =>
  progress.interpolate({ inputRange: [0, 1], outputRange: ['180deg', '0deg'] });

const WALLETS = {
  [PaymentTypes.PayPal]: 'PayPal',
  [PaymentTypes.Multipay]: 'Klarna',
  [PaymentTypes.ApplePay]: 'Apple Pay',
} as const;

/** The wallet whose logo is shown after the caption. */
function useWallet(routeName: string) {
  const method = useAppSelector(paymentMethodOf);
  return routeName === KEYS.CHECKOUT_PAYMENT && method !== PaymentTypes.CreditCard ? method : null;
}

function StepButton({ routeName, onPress }: { routeName: string; onPress: () => void }) {
  const dispatch = useAppDispatch();
  const notification = useNotifContext();
  const step = checkoutButtonSteps[routeName];
  const isReady = useAppSelector((state) => !orderBlockReason(state) && (step?.isReady?.(state) ?? true));
  const caption = useAppSelector((state) => step && countryTranslator.t(step.caption(state)));
  const wallet = useWallet(routeName);
  const { run } = useOneAtATime();
  if (!step || !caption) return null;

  const goOn = async () => {
    // Remove the toasts of earlier failures, which would otherwise cover the confirmation.
    dispatch(ToastReset());
    await dispatch(step.goOn(notification));
  };
  return (
    <Button
      variant="main"
      type={wallet ? STYLES.ICON_TEXT_BTN : STYLES.TEXT_BTN}
      caption={caption.toUpperCase()}
      icon={
        wallet ? (
          <View>
            <WalletLogo method={wallet} color={COLORS.WHITE} />
          </View>
        ) : undefined
      }
      accessibilityLabel={wallet ? `${caption}${WALLETS[wallet]}` : undefined}
      numberOfLines={2}
      disabled={!isReady}
      onPress={() => {
        onPress();
        void run(goOn, routeName);
      }}
      buttonStyles={styles.button}
      buttonContentStyles={wallet && styles.captionFirst}
      testID={TEST_IDS.CART_TOTAL_DOCK.BUTTON_ACTION}
    />
  );
}

const styles = StyleSheet.create({
  dim: { backgroundColor: COLORS.HALF_TRANSPARENT },
  // Android can't scroll a sheet that extends beyond its parent. `sheetArea` makes the parent high enough, and this
  // negative margin lets the parent overlap the page.
  withSheet: { marginTop: -SHEET_HEIGHT },
  sheetArea: { height: SHEET_HEIGHT, justifyContent: 'flex-end' },
  sheet: { maxHeight: '100%' },
  band: { alignItems: 'center', paddingTop: 4, backgroundColor: COLORS.WHITE },
  shadow: {
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: -2 },
    shadowOpacity: 0.1,
    shadowRadius: 6,
    elevation: 8,
  },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 8, width: DEVICE_WIDTH * 0.9, minHeight: 44 },
  title: { ...textStyles.leadStrong, color: COLORS.BLACK },
  total: { ...textStyles.leadStrong, flex: 1, color: COLORS.BLACK, textAlign: 'right' },
  waiting: { ...textStyles.body, width: DEVICE_WIDTH * 0.9, marginVertical: 8, color: COLORS.BLACK },
  captionFirst: { flexDirection: 'row-reverse', gap: 6 },
  button: {
    width: DEVICE_WIDTH * 0.9,
    minHeight: Math.max(DEVICE_HEIGHT * 0.06, 44),
    marginVertical: 4,
    paddingVertical: 6,
  },
});
