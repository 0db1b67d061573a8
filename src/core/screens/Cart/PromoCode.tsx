import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { Button } from '@/core/components/buttons/Button';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { FormTextInput } from '@/core/components/inputs/FormTextInput';
import { CollapsibleArea } from '@/core/components/layout/CollapsibleArea';
import { CloseIcon } from '@/core/components/pictures/icons';
import { liveOnAndroid, SpokenText, useSpoken } from '@/core/components/text/SpokenText';
import { textStyles, typedText } from '@/core/components/text/textStyles';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { countryTranslator, mergedTranslator } from '@/localisation';
import { getPromoCode } from '@/services/cart/basketLines';
import { useAppDispatch, useAppSelector } from '@/store';
import { addPromoCodeToCart, removePromoCodeFromCart } from '@/store/cart';
import { handleBirthdayCouponApplication, isBirthdayCode } from '@/store/loyalty/redemption';

/** An input for one promo code, or the code that is already in the bag. */
export function PromoCode() {
  const basket = useAppSelector(({ cartNew }) => cartNew.basket);
  const coupon = getPromoCode(basket);
  return (
    <CollapsibleArea
      title={mergedTranslator.t('profile.loyalty.rewardsBirthdayScreen.promoText')}
      isOpenAtFirst={!!coupon}
      testID={ACCESSIBILITY_LABELS.ENTER_PROMPTION_CODE}
    >
      {coupon ? <PresentCode {...coupon} /> : <CodeEntry />}
    </CollapsibleArea>
  );
}

function CodeEntry() {
  const dispatch = useAppDispatch();
  const [code, setCode] = useState('');
  const [isMissing, setMissing] = useState(false);
  const { run } = useOneAtATime();
  const isBirthdayGift = useAppSelector((state) => isBirthdayCode(state, code));
  const apply = () => {
    setMissing(!code);
    if (!code) return;
    void run(async () => {
      // Clear the input at once, whatever the response will be.
      setCode('');
      if (isBirthdayGift) await dispatch(handleBirthdayCouponApplication(true));
      else await dispatch(addPromoCodeToCart(code));
    }, code);
  };
  return (
    <>
      <View style={styles.line}>
        <FormTextInput
          name="promoCode"
          value={code}
          onChange={setCode}
          onSubmitEditing={apply}
          returnKeyType="done"
          autoCapitalize="characters"
          autoCorrect={false}
          placeholder={mergedTranslator.t('checkout.promoCode.placeholder')}
          accessibilityLabel={mergedTranslator.t('checkout.promoCode.placeholder')}
          style={styles.field}
          testID={ACCESSIBILITY_LABELS.PROMOTION_CODE_INPUT}
        />
        <Button
          variant="outline"
          caption={mergedTranslator.t('profile.loyalty.redeemableReward.apply').toUpperCase()}
          onPress={apply}
          buttonStyles={styles.apply}
          testID="button-apply-promo-code"
        />
      </View>
      {isMissing && (
        <SpokenText style={styles.error}>{mergedTranslator.t('checkout.errors.emptyPromoCode')}</SpokenText>
      )}
    </>
  );
}

function PresentCode({ code, coupon_item_id: id, isApplied, text }: NonNullable<ReturnType<typeof getPromoCode>>) {
  const dispatch = useAppDispatch();
  const state = mergedTranslator.t(
    isApplied ? 'profile.loyalty.redeemableReward.applied' : 'checkout.promoCode.promoCodeNotApplied',
  );
  useSpoken(`${code}: ${state}`, false);
  return (
    <>
      <View style={styles.line}>
        <View style={styles.code} {...liveOnAndroid}>
          {!!text && <Text style={styles.title}>{text}</Text>}
          <Text style={styles.note}>{code}</Text>
          <Text
            style={[styles.note, !isApplied && styles.refused]}
            testID={isApplied ? ACCESSIBILITY_LABELS.CART_COUPON_APPLIED : ACCESSIBILITY_LABELS.CART_COUPON_NOT_APPLIED}
          >
            {state}
          </Text>
        </View>
        <Pressable
          role="button"
          accessibilityLabel={`${countryTranslator.t('checkout.cartItem.remove')} ${code}`}
          onPress={() => void dispatch(removePromoCodeFromCart(id))}
          hitSlop={8}
          style={dimWhilePressed()}
          testID={ACCESSIBILITY_LABELS.CART_ITEM_CLOSE_ICON}
        >
          <CloseIcon color={COLORS.BRAND_PRIMARY_BLACK} />
        </Pressable>
      </View>
      <Text style={styles.note}>{mergedTranslator.t('checkout.promoCode.onePromoCodeWarning')}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.lead, color: COLORS.BLACK },
  line: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  field: {
    ...typedText,
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingHorizontal: 8,
    borderBottomWidth: 1,
    color: COLORS.BLACK,
  },
  apply: { width: 'auto', minWidth: 104, minHeight: 44, marginVertical: 0, paddingHorizontal: 12 },
  error: { ...textStyles.small, color: COLORS.JAZZBERRY_JAM },
  code: { flex: 1, gap: 2 },
  note: { ...textStyles.small, color: COLORS.SILVER_GREY },
  refused: { color: COLORS.TOMATO_CHERRY_RED },
});
