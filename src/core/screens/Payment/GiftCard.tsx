import { type RefObject, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'react-redux';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { CollapsibleArea } from '@/core/components/layout/CollapsibleArea';
import { CloseIcon } from '@/core/components/pictures/icons';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { type Scrolling, scrollToView } from '@/core/shared/scrolling/scrollToView';
import type { PaymentInstrument } from '@/domain/basket';
import { CountryTrans, countryTranslator } from '@/localisation';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { productsContent } from '@/store/cart';
import {
  leavePaymentPage,
  removeGiftCard,
  removeGiftCards,
  resetGiftCardCheck,
  selectAppliedGiftCards,
  selectAreGiftCardsRefused,
  selectIsCovered,
} from '@/store/checkout';
import { ToastReset } from '@/store/toasts';

import { GiftCardEntry } from './GiftCardEntry';

/** The section of the payment step for paying with gift cards. */
export function GiftCard({ page }: { page: RefObject<Scrolling | null> }) {
  const dispatch = useAppDispatch();
  const box = useRef<View>(null);
  const applied = useAppSelector(selectAppliedGiftCards);
  const isCovered = useAppSelector(selectIsCovered);
  const isBuyingOne = useAppSelector((state) => productsContent(state).some(({ isGiftCard }) => isGiftCard));

  const areRefused = useAppSelector(selectAreGiftCardsRefused);

  useEffect(() => {
    if (areRefused) dispatch(removeGiftCards());
  }, [areRefused, dispatch]);

  return (
    <View style={styles.box} ref={box}>
      <CollapsibleArea
        title={countryTranslator.t('checkout.paymentInfo.giftCard')}
        isOpenAtFirst={applied.length > 0}
        testID={ACCESSIBILITY_LABELS.CHECKOUT_GOT_A_GIFT_CARD}
      >
        {(!isCovered || areRefused) && (
          <Text style={styles.note}>
            <CountryTrans
              text={countryTranslator.t(`checkout.paymentInfo.${isBuyingOne ? 'purchasedCardInfo' : 'cardInfo'}`)}
              components={{ bold: <Text style={styles.strong} /> }}
            />
          </Text>
        )}
        {!isCovered && !isBuyingOne && <GiftCardEntry onAnswered={() => scrollToView(page.current, box.current)} />}
        {applied.map((card) => (
          <AppliedCard key={card.payment_instrument_id} {...card} />
        ))}
      </CollapsibleArea>
    </View>
  );
}

function AppliedCard({ payment_instrument_id: id, amount, c_giftCardNumber, c_giftCardBalance }: PaymentInstrument) {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const ending = (c_giftCardNumber ?? '').slice(-4);
  const remove = async () => {
    dispatch(resetGiftCardCheck());
    dispatch(ToastReset());
    if (!(await dispatch(leavePaymentPage()))) return;
    // If this has cancelled an order, the gift card is on the bag again, but with a new id.
    const cards = selectAppliedGiftCards(getState());
    const card =
      cards.find((applied) => applied.payment_instrument_id === id) ??
      cards.find((applied) => applied.c_giftCardNumber === c_giftCardNumber);
    if (card) await dispatch(removeGiftCard(card.payment_instrument_id));
  };
  return (
    <View style={styles.card} testID="applied-gift-card">
      <View style={styles.words}>
        {c_giftCardBalance !== undefined && (
          <Text style={styles.text}>
            {countryTranslator.t('checkout.paymentInfo.balance')}:{' '}
            <Text style={styles.strong}>${c_giftCardBalance.toFixed(2)}</Text>
          </Text>
        )}
        <SpokenText role="status" style={styles.text}>
          {countryTranslator.t('checkout.paymentInfo.cardEnding', { amount, number: ending })}
        </SpokenText>
      </View>
      <Pressable
        role="button"
        accessibilityLabel={`${countryTranslator.t('checkout.cartItem.remove')} ${ending}`}
        onPress={() => void remove()}
        hitSlop={8}
        style={dimWhilePressed()}
        testID="remove-gift-card"
      >
        <CloseIcon color={COLORS.BRAND_PRIMARY_BLACK} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 20, paddingTop: 12 },
  note: { ...textStyles.small, color: COLORS.BOULDER },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  words: { flex: 1, gap: 2 },
  text: { ...textStyles.body, color: COLORS.BLACK },
  strong: textStyles.strong,
});
