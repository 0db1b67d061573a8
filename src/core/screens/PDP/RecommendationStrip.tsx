import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import type { OfferedProduct } from '@/domain/visualSearch';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import { useAppSelector } from '@/store';
import { parsePrice } from '@/utilities/prices';

import { SheetRow } from './SheetRow';
import { useOpenRecommended } from './useOpenRecommended';

export const TYPE_OF_RECOMMENDATION = { SELECTED_FOR_YOU: 'productsSelectedForYou' } as const;
type RecommendationType = (typeof TYPE_OF_RECOMMENDATION)[keyof typeof TYPE_OF_RECOMMENDATION];

interface RecommendationStripProps {
  display: RecommendationType;
  currentProductId: string;
}

/** A row of products that the visual-search service recommends. */
export const RecommendationStrip = memo(function RecommendationStrip({
  display,
  currentProductId,
}: RecommendationStripProps) {
  const products = useAppSelector(({ recommendations }) => recommendations[display]);
  const open = useOpenRecommended();
  return (
    <SheetRow
      // Another product's strip begins at its first tile.
      key={currentProductId}
      initialNumToRender={3}
      data={products}
      keyExtractor={({ id }) => String(id)}
      contentContainerStyle={styles.row}
      renderItem={({ item }) => (
        <GestureTouchable
          accessibilityRole="button"
          onPress={() => open({ productId: item.sku, productName: getTitle(item) })}
        >
          <OfferTile product={item} />
        </GestureTouchable>
      )}
    />
  );
});

const getTitle = ({ original_data: texts }: OfferedProduct) => (isFrench() ? texts?.Title_fr : texts?.Title_en);

function getBadge({ original_data: texts }: OfferedProduct): string | undefined {
  try {
    const badges: unknown = JSON.parse((isFrench() ? texts?.Badge_fr : texts?.Badge_en) ?? '[]');
    return Array.isArray(badges) && typeof badges[0] === 'string' ? badges[0] : undefined;
  } catch {
    return undefined;
  }
}

/** The service writes prices in English, such as "$29.99". */
const localisePrice = (price: string) => (isFrench() ? `${price.replace('$', '').replace('.', ',')}\u00a0$` : price);

function OfferTile({ product }: { product: OfferedProduct }) {
  const { imageUrl, price, originalPrice, original_data: texts } = product;
  const badge = getBadge(product);
  const isReduced = parsePrice(price) < parsePrice(originalPrice);
  const colours = Number.parseInt(texts?.Number_Of_Colors ?? '', 10);
  return (
    <View style={styles.tile}>
      <AppImage source={imageUrl} style={styles.picture} />
      {!!badge && <Text style={styles.badge}>{badge}</Text>}
      <Text style={styles.title} numberOfLines={1}>
        {getTitle(product)}
      </Text>
      <View style={styles.prices}>
        {isReduced && <Text style={[styles.price, styles.struck]}>{localisePrice(originalPrice)}</Text>}
        <Text style={[styles.price, isReduced && styles.reduced]}>{localisePrice(price)}</Text>
      </View>
      {colours > 1 && (
        <Text style={styles.badge}>{mergedTranslator.t('PDP.availableColours', { count: colours })}</Text>
      )}
    </View>
  );
}

const TILE_WIDTH = DEVICE_WIDTH / 2.8;

const styles = StyleSheet.create({
  row: { gap: 10, paddingHorizontal: 16 },
  tile: { width: TILE_WIDTH, gap: 3 },
  picture: { width: TILE_WIDTH, height: (DEVICE_WIDTH * 2) / 3.5, backgroundColor: COLORS.GALLERY },
  badge: { ...textStyles.badge, color: COLORS.DEVILS_GREY },
  title: { ...textStyles.smallStrong, color: COLORS.BLACK },
  prices: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6 },
  price: { ...textStyles.small, color: COLORS.BLACK },
  struck: { textDecorationLine: 'line-through' },
  reduced: { color: COLORS.RED_DAMASK },
});
