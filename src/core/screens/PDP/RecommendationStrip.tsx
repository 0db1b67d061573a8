import { StyleSheet } from 'react-native';

import { DEVICE_WIDTH } from '@/constants/device';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { getOfferTitle, ProductItem } from '@/core/shared/ProductItem';

import { SheetRow } from './SheetRow';
import { useOpenRecommended } from './useOpenRecommended';
import { useStrip } from './useStrip';

export const TYPE_OF_RECOMMENDATION = { SELECTED_FOR_YOU: 'productsSelectedForYou' } as const;
type RecommendationType = (typeof TYPE_OF_RECOMMENDATION)[keyof typeof TYPE_OF_RECOMMENDATION];

const PICTURE = { width: DEVICE_WIDTH / 2.8, height: (DEVICE_WIDTH * 2) / 3.5 };

interface RecommendationStripProps {
  display: RecommendationType;
  currentProductId: string;
}

/** A row of products recommended by the visual search service. */
export function RecommendationStrip({ display, currentProductId }: RecommendationStripProps) {
  const products = useStrip(display);
  const open = useOpenRecommended();
  return (
    <SheetRow
      // Start at the first tile again for another product.
      key={currentProductId}
      initialNumToRender={3}
      data={products}
      keyExtractor={({ id }) => String(id)}
      contentContainerStyle={styles.row}
      renderItem={({ item }) => (
        <GestureTouchable
          accessibilityRole="button"
          onPress={() => open({ productId: item.sku, productName: getOfferTitle(item) })}
        >
          <ProductItem product={item} pictureSize={PICTURE} />
        </GestureTouchable>
      )}
    />
  );
}

const styles = StyleSheet.create({ row: { gap: 10, paddingHorizontal: 16 } });
