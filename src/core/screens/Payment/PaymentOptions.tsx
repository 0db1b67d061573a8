import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { isiOS } from '@/constants/device';
import { PaymentTypes } from '@/constants/payments';
import { useToast } from '@/core/components/feedback/ToastProvider';
import { RadioRow } from '@/core/components/inputs/RadioRow';
import { textStyles } from '@/core/components/text/textStyles';
import { cartToast } from '@/core/shared/CartToasts';
import { CardLogos, WalletLogo } from '@/core/shared/paymentLogos';
import type { PaymentMethodId } from '@/domain/order';
import { mergedTranslator, type TextKey } from '@/localisation';
import { useAppDispatch, useAppSelector } from '@/store';
import { selectIsCartBusy } from '@/store/cart';
import {
  checkMethod,
  firstCheck,
  isOrderOpen,
  selectGiftCardsAmount,
  selectIsCovered,
  updateCheckoutPaymentMethod,
} from '@/store/checkout';
import { ToastType } from '@/store/toasts';

import { klarnaBlockReason } from './klarnaBlockReason';

/** The payment methods besides gift cards. The customer chooses one of them. */
export function PaymentOptions() {
  const dispatch = useAppDispatch();
  const flags = useAppSelector(({ featureFlags }) => featureFlags);
  const chosen = useAppSelector(({ checkoutSlice }) => checkoutSlice.checkoutPaymentMethod);
  const basket = useAppSelector(({ cartNew }) => cartNew.basket);
  const isOrdering = useAppSelector(isOrderOpen);
  const stage = useAppSelector(({ checkoutSlice }) => checkoutSlice.stage);
  const isReading = useAppSelector(selectIsCartBusy);
  const isCovered = useAppSelector(selectIsCovered);
  const giftCards = useAppSelector(selectGiftCardsAmount);
  const noKlarna = useAppSelector(klarnaBlockReason);

  const { addToast, removeToast } = useToast();
  const lastToast = useRef('');
  const tell = (text: TextKey) => {
    const toast = cartToast(ToastType.SUCCESS, mergedTranslator.t(text));
    lastToast.current = toast.toastId;
    addToast(toast);
  };
  // Close the message when an error toast appears, since the message would cover it. `ToastReset` closes the message,
  // too, because it always creates a new list.
  const errorToasts = useAppSelector(({ app }) => app.toasts);
  useEffect(() => removeToast(lastToast.current), [errorToasts, removeToast]);

  const lastCheck = useRef(firstCheck);
  const checkChosen = useEffectEvent(() => {
    lastCheck.current = checkMethod(lastCheck.current, { basket, isReading, stage, giftCards, isCovered });
    const { isOutdated, isNewlyCovered } = lastCheck.current;
    if (isOutdated) dispatch(updateCheckoutPaymentMethod(null));
    if (isNewlyCovered) {
      tell(giftCards > 0 ? 'checkout.successMessages.giftCardPayment' : 'checkout.successMessages.nothingToPay');
    }
  });
  useEffect(() => checkChosen(), [basket, isReading, stage]);

  // Resets the payment method if the bag has changed and can no longer be paid with Klarna.
  const checkKlarna = useEffectEvent(() => {
    if (chosen !== PaymentTypes.Multipay || !noKlarna || isOrdering) return;
    // Skip an empty bag, such as after an order. `checkMethod` handles gift cards.
    if (!basket.product_items?.length || isCovered || giftCards > 0) return;
    dispatch(updateCheckoutPaymentMethod(null));
    tell(noKlarna);
  });
  useEffect(() => checkKlarna(), [noKlarna, isOrdering]);

  const choose = (method: PaymentMethodId) => {
    removeToast(lastToast.current);
    if (isCovered) {
      tell(giftCards > 0 ? 'checkout.errors.giftCardPaymentError' : 'checkout.successMessages.nothingToPay');
    } else if (method === PaymentTypes.Multipay && noKlarna) tell(noKlarna);
    else dispatch(updateCheckoutPaymentMethod(method));
  };

  const option = (method: PaymentMethodId, label: string, content: ReactNode) => (
    <RadioRow
      isSelected={chosen === method}
      onPress={() => choose(method)}
      accessibilityLabel={label}
      style={styles.option}
      testID={`payment-option-${method}`}
    >
      {content}
    </RadioRow>
  );

  const creditCard = mergedTranslator.t('checkout.paymentInfo.creditCard');
  const installments = mergedTranslator.t('checkout.paymentInfo.paymentInEqualParts');
  return (
    <View style={styles.options} role="radiogroup">
      <Text style={styles.title} role="heading">
        {mergedTranslator.t('checkout.paymentInfo.securePaymentOptions')}
      </Text>
      {option(
        PaymentTypes.CreditCard,
        creditCard,
        <View style={styles.card}>
          <Text style={styles.label}>{creditCard}</Text>
          <CardLogos />
        </View>,
      )}
      {isFeatureActive(flags, FeatureFlags.AdyenPayPal) &&
        option(PaymentTypes.PayPal, 'PayPal', <WalletLogo method={PaymentTypes.PayPal} />)}
      {isFeatureActive(flags, FeatureFlags.AdyenApplePay) &&
        isiOS() &&
        option(PaymentTypes.ApplePay, 'Apple Pay', <WalletLogo method={PaymentTypes.ApplePay} />)}
      {isFeatureActive(flags, FeatureFlags.AdyenKlarna) &&
        option(
          PaymentTypes.Multipay,
          `Klarna, ${installments}`,
          <View style={styles.klarna}>
            <WalletLogo method={PaymentTypes.Multipay} />
            <Text style={styles.label}>{installments}</Text>
          </View>,
        )}
    </View>
  );
}

const styles = StyleSheet.create({
  options: { paddingHorizontal: 20, paddingTop: 20 },
  title: { ...textStyles.section, marginBottom: 8, color: COLORS.BLACK },
  option: { alignItems: 'center', minHeight: 52, paddingVertical: 8 },
  card: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  klarna: { flex: 1, alignItems: 'flex-start', gap: 4 },
  label: { ...textStyles.body, color: COLORS.BLACK },
});
