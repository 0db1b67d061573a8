import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { isTovrin } from '@/config/brand';
import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { textStyles } from '@/core/components/text/textStyles';
import type { ProductListItem } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';

const RIBBON_HEIGHT = Math.round(DEVICE_WIDTH * 0.044);

type Ribbon = Pick<ProductListItem, 'isAlmostGone' | 'isBestseller'>;

export function getRibbonText({ isAlmostGone, isBestseller }: Ribbon): string | undefined {
  const text = isAlmostGone ? 'PDP.badges.almostGone' : isBestseller ? 'PDP.badges.bestseller' : undefined;
  return text && mergedTranslator.t(text);
}

interface ProductBadgeComponentProps extends Ribbon {
  style?: StyleProp<ViewStyle>;
}

/** The ribbon above a picture. Keeps its height when empty, so that the pictures of a row stay aligned. */
export function ProductBadgeComponent({ isAlmostGone, isBestseller, style }: ProductBadgeComponentProps) {
  const text = getRibbonText({ isAlmostGone, isBestseller });
  return (
    <View style={[styles.ribbon, text && (isAlmostGone ? styles.almostGone : styles.bestseller), style]}>
      {!!text && (
        <Text style={styles.ribbonText} numberOfLines={1}>
          {text}
        </Text>
      )}
    </View>
  );
}

interface ProductBadgeProps extends Pick<ProductListItem, 'badges' | 'finalSale'> {
  style?: StyleProp<TextStyle>;
}

/** The badge of a product. Always one line high, even without a badge. */
export function ProductBadge({ badges, finalSale, style }: ProductBadgeProps) {
  const text = finalSale ? mergedTranslator.t('PDP.badges.finalSale') : badges?.[0]?.badgeText;
  return (
    <Text aria-hidden={!text} style={[styles.badge, finalSale && styles.finalSale, style]} numberOfLines={1}>
      {text || ' '}
    </Text>
  );
}

interface ProductBadgeTitleProps {
  product: Pick<ProductListItem, 'badges' | 'finalSale'>;
  style?: StyleProp<TextStyle>;
}

/** The badge line of a product. Empty while badges are switched off. */
export function ProductBadgeTitle({ product, style }: ProductBadgeTitleProps) {
  const isOn = useAppSelector(({ featureFlags }) => isFeatureActive(featureFlags, FeatureFlags.ProductBadges));
  return <ProductBadge {...(isOn && { badges: product.badges, finalSale: product.finalSale })} style={style} />;
}

const styles = StyleSheet.create({
  ribbon: { height: RIBBON_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  almostGone: { backgroundColor: isTovrin() ? COLORS.MEDIUM_RED : COLORS.FLAMINGO },
  bestseller: { backgroundColor: COLORS.BLACK },
  ribbonText: { ...textStyles.badge, color: COLORS.WHITE },
  badge: { ...textStyles.badge, color: COLORS.BLACK },
  finalSale: { color: COLORS.RED_DAMASK },
});
