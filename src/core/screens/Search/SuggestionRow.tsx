import { Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { PriceTagController } from '@/core/shared/PriceTag/PriceTagController';
import { ProductBadge } from '@/core/shared/ProductTile/ProductBadge';
import type { ProductListItem } from '@/store/PLP';

interface SuggestionRowProps {
  product: ProductListItem;
  onPress: () => void;
}

export function SuggestionRow({ product, onPress }: SuggestionRowProps) {
  const { name, image, badges, finalSale } = product;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={dimWhilePressed(styles.row)}
      testID={`suggestion-${product.productId}`}
    >
      <AppImage source={image} recyclingKey={product.productId} style={styles.picture} />
      <View style={styles.texts}>
        {!!(finalSale || badges?.[0]?.badgeText) && <ProductBadge badges={badges} finalSale={finalSale} />}
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
        <PriceTagController priceMax={product.priceMax} prices={product.c_prices} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 16, paddingVertical: 6 },
  picture: { width: 42, height: 63, backgroundColor: COLORS.FOGGY_GREY },
  texts: { flex: 1, gap: 3 },
  name: { ...textStyles.body, color: COLORS.BLACK },
});
