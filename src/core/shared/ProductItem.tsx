import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { struckPriceLabel } from '@/core/shared/PriceTag/priceLines';
import type { OfferedProduct } from '@/domain/visualSearch';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import { parsePrice } from '@/utilities/prices';

export const getOfferTitle = ({ original_data: texts }: OfferedProduct) =>
  isFrench() ? texts?.Title_fr : texts?.Title_en;

function getBadge({ original_data: texts }: OfferedProduct): string | undefined {
  try {
    const badges: unknown = JSON.parse((isFrench() ? texts?.Badge_fr : texts?.Badge_en) ?? '[]');
    return Array.isArray(badges) && typeof badges[0] === 'string' ? badges[0] : undefined;
  } catch {
    return undefined;
  }
}

/** The service returns prices in English format, such as "$29.99". */
const localisePrice = (price: string) => (isFrench() ? `${price.replace('$', '').replace('.', ',')}\u00a0$` : price);

interface ProductItemProps {
  product: OfferedProduct;
  pictureSize: { width: number; height: number };
}

/** A product found by the visual search. */
export function ProductItem({ product, pictureSize }: ProductItemProps) {
  const { imageUrl, price, originalPrice, original_data: texts } = product;
  const badge = getBadge(product);
  const reducedFrom = originalPrice && parsePrice(price) < parsePrice(originalPrice) ? originalPrice : undefined;
  const colours = Number.parseInt(texts?.Number_Of_Colors ?? '', 10);
  return (
    <View style={[styles.tile, { width: pictureSize.width }]}>
      <AppImage source={imageUrl} recyclingKey={imageUrl} style={[styles.picture, pictureSize]} />
      {!!badge && <Text style={styles.badge}>{badge}</Text>}
      <Text style={styles.title} numberOfLines={1}>
        {getOfferTitle(product)}
      </Text>
      <View style={styles.prices}>
        {!!reducedFrom && (
          <Text style={[styles.price, styles.struck]} accessibilityLabel={struckPriceLabel(localisePrice(reducedFrom))}>
            {localisePrice(reducedFrom)}
          </Text>
        )}
        <Text style={[styles.price, reducedFrom && styles.reduced]}>{localisePrice(price)}</Text>
      </View>
      {colours > 1 && (
        <Text style={styles.badge}>{mergedTranslator.t('PDP.availableColours', { count: colours })}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { gap: 3 },
  picture: { backgroundColor: COLORS.GALLERY },
  badge: { ...textStyles.badge, color: COLORS.DEVILS_GREY },
  title: { ...textStyles.smallStrong, color: COLORS.BLACK },
  prices: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6 },
  price: { ...textStyles.small, color: COLORS.BLACK },
  struck: { textDecorationLine: 'line-through' },
  reduced: { color: COLORS.RED_DAMASK },
});
