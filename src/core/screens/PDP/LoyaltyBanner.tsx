import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator, type TextKey } from '@/localisation';
import { isEnglish } from '@/localisation/locale';

interface LoyaltyBannerProps {
  isLoyaltyMember: boolean;
  /** The price for members. One dollar earns one point. */
  price: number | undefined;
  onJoin: () => void;
}

/** Shows how many points the product earns, or would earn if a guest joined. */
export function LoyaltyBanner({ isLoyaltyMember, price, onJoin }: LoyaltyBannerProps) {
  if (price === undefined || !Number.isFinite(price)) return null;

  const t = (key: TextKey) => mergedTranslator.t(key);
  const points = Math.round(price);
  if (isLoyaltyMember) {
    return (
      <View style={[styles.place, styles.band]} testID="loyalty-banner">
        <Text style={styles.text}>
          {t('profile.loyalty.banner.user.earn')}{' '}
          <Text style={styles.points}>
            {points} {t('profile.loyalty.banner.user.points')}
          </Text>
        </Text>
      </View>
    );
  }

  const join = <Text style={styles.link}>{t('profile.loyalty.banner.guess.enroll')}</Text>;
  const missed = (
    <Text style={styles.points}>
      {points} {t('profile.loyalty.banner.guess.points')}
    </Text>
  );
  return (
    <GestureTouchable
      containerStyle={styles.place}
      style={styles.band}
      activeOpacity={0.5}
      onPress={onJoin}
      accessibilityRole="link"
      testID="loyalty-banner"
    >
      {isEnglish() ? (
        <Text style={styles.text}>
          {t('profile.loyalty.banner.guess.program')} {missed} {t('profile.loyalty.banner.guess.product').trim()}
          {'\n'}
          {join}
        </Text>
      ) : (
        <Text style={styles.text}>
          {join}
          {t('profile.loyalty.banner.guess.program')}
          {missed}
          {'\n'}
          {t('profile.loyalty.banner.guess.product')}
        </Text>
      )}
    </GestureTouchable>
  );
}

const brandStyles = BrandStyleSheet.create({
  band: { kestrine: { backgroundColor: COLORS.MEDIUM_BEIGE }, tovrin: { backgroundColor: COLORS.STRONG_GREY } },
  text: { kestrine: { color: COLORS.BROWN_RUST_STRONG }, tovrin: { color: COLORS.TIER3_STRONG_DARK_PINK } },
});

const styles = StyleSheet.create({
  // Cancels the horizontal padding of the surrounding block.
  place: { marginHorizontal: -16 },
  band: { paddingVertical: 12, paddingHorizontal: 16, ...brandStyles.band },
  text: { ...textStyles.lead, ...brandStyles.text, textAlign: 'center' },
  points: textStyles.strong,
  link: { textDecorationLine: 'underline' },
});
