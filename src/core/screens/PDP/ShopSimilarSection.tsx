import { StyleSheet, Text, View } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { ICONS } from '@/constants/icons';
import { Button } from '@/core/components/buttons/Button';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';

interface ShopSimilarSectionProps {
  videoId?: string;
  /** Called without an address while the gallery shows the video. */
  openShopSimilar: (imageUrl?: string) => void;
}

/** A section with a button that searches for products similar to the gallery's current picture. */
export function ShopSimilarSection({ videoId, openShopSimilar }: ShopSimilarSectionProps) {
  const { product, currentCarouselIndex } = useProductPageState();
  const shown = product?.images?.[currentCarouselIndex];
  const picture = shown === videoId ? undefined : shown;
  const noPicture = isFrench() ? ICONS.EMPTY_PRODUCT_IMAGE_FR : ICONS.EMPTY_PRODUCT_IMAGE_EN;
  return (
    <View style={styles.card}>
      <View testID={ACCESSIBILITY_LABELS.PRODUCT_IMAGE} style={styles.picture}>
        <AppImage
          key={picture}
          source={picture ?? noPicture}
          accessibilityLabel={ACCESSIBILITY_LABELS.PRODUCT_IMAGE}
          style={StyleSheet.absoluteFill}
        />
      </View>
      <View style={styles.texts}>
        <Text role="heading" style={styles.title}>
          {mergedTranslator.t('PDP.shopSimilarTitle')}
        </Text>
        <Text style={styles.text}>{mergedTranslator.t('PDP.shopSimilarText')}</Text>
        <Button
          isInSheet
          numberOfLines={2}
          caption={mergedTranslator.t('PDP.shopSimilar')}
          accessibilityLabel="shopSimilar"
          onPress={() => openShopSimilar(picture)}
          buttonStyles={styles.button}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Grows with the customer's text size.
  card: {
    minHeight: 250,
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderWidth: 1,
    borderColor: COLORS.PINBALL_GRAY,
    borderRadius: 3,
    overflow: 'hidden',
  },
  picture: { width: '45%', backgroundColor: COLORS.GALLERY },
  texts: { width: '50%', justifyContent: 'center', gap: 12, paddingVertical: 12, paddingRight: 12 },
  title: { ...textStyles.subheading, color: COLORS.BLACK },
  text: { ...textStyles.small, color: COLORS.BLACK },
  button: {
    minHeight: 40,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.BLACK,
    backgroundColor: COLORS.WHITE,
  },
});
