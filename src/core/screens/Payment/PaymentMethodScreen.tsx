import { useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { DEVICE_HEIGHT } from '@/constants/device';
import { TEST_IDS } from '@/constants/testIds';
import { useScrollToEditedField } from '@/core/components/inputs/useKeyboardInset';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { RedeemPoints } from '@/core/shared/RedeemPoints';
import { useAppSelector } from '@/store';
import { selectAreGoodsPaid } from '@/store/checkout';

import { CheckoutAdyen } from './CheckoutAdyen';
import { GiftCard } from './GiftCard';
import { PaymentOptions } from './PaymentOptions';
import { Policies } from './Policies';

/** The last checkout step, where the customer chooses how to pay. `Checkout` shows the button for paying. */
export function PaymentMethodScreen() {
  const areGoodsPaid = useAppSelector(selectAreGoodsPaid);
  const page = useRef<ScrollView>(null);
  const scrolling = useScrollToEditedField(page);
  return (
    <LayoutScreen>
      <ScrollView
        ref={page}
        {...scrolling}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        testID={TEST_IDS.CHECKOUT_SCREEN_PAYMENT.SCREEN_SCROLLVIEW}
      >
        {!areGoodsPaid && <RedeemPoints />}
        <PaymentOptions />
        <GiftCard page={page} />
        <Policies />
      </ScrollView>
      <CheckoutAdyen />
    </LayoutScreen>
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: DEVICE_HEIGHT * 0.15 } });
