import { Pressable, StyleSheet, Text, View } from 'react-native';

import { getBrandForDisplay } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { Button } from '@/core/components/buttons/Button';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { CloseIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { useNextItem } from '@/core/shared/useNextItem';
import { countryTranslator, mergedTranslator } from '@/localisation';
import { useAppDispatch, useAppSelector } from '@/store';
import { leavePaymentPage } from '@/store/checkout';
import { redeemPoints, selectPointsOffer } from '@/store/loyalty/redemption';

/** Lets members pay part of the bag with points. Shows the available reward or the applied one. */
export function RedeemPoints() {
  const dispatch = useAppDispatch();
  const points = useAppSelector(({ loyaltyCore }) => loyaltyCore.points);
  const offer = useAppSelector(selectPointsOffer);
  const displayed = String(offer?.isApplied);
  const { leave, refOf } = useNextItem([displayed]);
  if (!offer) return null;

  const { reward, isApplied } = offer;
  const text = mergedTranslator.t('profile.loyalty.redeemableReward.rewardDescriptionTemplate', {
    off: reward.dollars,
    points: reward.points,
  });
  const redeem = async (amount: number) => {
    leave(displayed);
    if (await dispatch(leavePaymentPage())) await dispatch(redeemPoints(amount));
  };
  return (
    <View style={styles.box} testID="redeem-points">
      <Text style={styles.title} role="heading">
        {mergedTranslator.t('profile.loyalty.redeemableReward.redeemPointsTemplate', { brand: getBrandForDisplay() })}
      </Text>
      {!isApplied && (
        <Text style={styles.note}>
          {mergedTranslator.t('profile.loyalty.redeemableReward.availablePoints')} {points}
        </Text>
      )}
      <View style={styles.line}>
        <View ref={refOf(displayed)} accessible style={styles.reward}>
          <Text style={styles.text}>{text}</Text>
          {isApplied && (
            <Text style={styles.note} testID="points-applied">
              {mergedTranslator.t('profile.loyalty.redeemableReward.applied')}
            </Text>
          )}
        </View>
        {isApplied ? (
          <Pressable
            role="button"
            accessibilityLabel={`${countryTranslator.t('checkout.cartItem.remove')} ${text}`}
            onPress={() => void redeem(0)}
            hitSlop={12}
            style={dimWhilePressed()}
            testID="button-remove-points"
          >
            <CloseIcon color={COLORS.BRAND_PRIMARY_BLACK} />
          </Pressable>
        ) : (
          <Button
            variant="outline"
            caption={mergedTranslator.t('profile.loyalty.redeemableReward.apply').toUpperCase()}
            accessibilityLabel={`${mergedTranslator.t('profile.loyalty.redeemableReward.apply')} ${text}`}
            onPress={() => void redeem(reward.points)}
            buttonStyles={styles.apply}
            testID="button-apply-points"
          />
        )}
      </View>
    </View>
  );
}

const brandStyles = BrandStyleSheet.create({
  box: { kestrine: { backgroundColor: COLORS.LIGHT_PASTEL }, tovrin: { backgroundColor: COLORS.STRONG_GREY } },
  title: { kestrine: { color: COLORS.BLACK }, tovrin: { color: COLORS.TIER3_STRONG_DARK_PINK } },
});

const styles = StyleSheet.create({
  box: { gap: 6, paddingVertical: 16, paddingHorizontal: 20, ...brandStyles.box },
  title: { ...textStyles.leadStrong, ...textStyles.strong, ...brandStyles.title },
  // With large text, the button wraps below the reward.
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  reward: { flex: 1, minWidth: '40%', gap: 2 },
  text: { ...textStyles.body, color: COLORS.BLACK },
  note: { ...textStyles.small, color: COLORS.BOULDER },
  apply: { width: 'auto', minWidth: 104, minHeight: 44, marginVertical: 0, paddingHorizontal: 12 },
});
