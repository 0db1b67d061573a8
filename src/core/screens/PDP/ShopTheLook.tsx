import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isAndroid } from '@/constants/device';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import type { Product } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { formatPrice } from '@/utilities/prices';

import { SheetRow } from './SheetRow';
import { useOpenRecommended } from './useOpenRecommended';
import { useStrip } from './useStrip';

/** Shows products that go with the page's product. */
export function ShopTheLook({ currentProductId }: { currentProductId: string }) {
  const products = useStrip('shopTheLookProducts');
  const open = useOpenRecommended();
  if (!products?.length) return null;
  return (
    <View style={styles.strip}>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('PDP.shopTheLook.title')}
      </Text>
      <SheetRow
        // Start at the first tile again for another product.
        key={currentProductId}
        data={products}
        keyExtractor={({ actualId }) => actualId}
        renderItem={({ item }) => (
          <GestureTouchable
            accessibilityRole="button"
            onPress={() => open({ productId: item.actualId, productName: item.name })}
          >
            <LookTile product={item} />
          </GestureTouchable>
        )}
      />
    </View>
  );
}

function getBadge({ newArrival, webOnly }: Product): string | undefined {
  if (newArrival) return mergedTranslator.t('PDP.shopTheLook.new');
  return webOnly ? mergedTranslator.t('PDP.shopTheLook.webExclusive') : undefined;
}

function LookTile({ product }: { product: Product }) {
  const badge = getBadge(product);
  return (
    <View style={styles.tile}>
      <AppImage source={product.images?.[0]} style={styles.picture} />
      <LinearGradient
        colors={['transparent', 'transparent', COLORS.BLACK]}
        locations={[0, isAndroid() ? 0.7 : 0.75, 1]}
        style={styles.shade}
      />
      <View style={styles.texts}>
        {!!badge && <Text style={styles.badge}>{badge}</Text>}
        <Text style={styles.name}>{product.name}</Text>
        <Text style={styles.name}>{formatPrice(product.salePrice)}</Text>
      </View>
    </View>
  );
}

const tile = { width: DEVICE_WIDTH / 2, height: DEVICE_HEIGHT / 2.8 };

/** The shadow keeps large text readable where it extends above the dark gradient. */
const onPicture = { color: COLORS.WHITE, textShadowColor: COLORS.BLACK, textShadowRadius: 4 };

const styles = StyleSheet.create({
  strip: { paddingTop: 24 },
  title: { ...textStyles.section, marginHorizontal: 16, marginBottom: 12, color: COLORS.BLACK },
  tile,
  picture: { ...tile, backgroundColor: COLORS.GALLERY },
  shade: { ...StyleSheet.absoluteFill, opacity: 0.8 },
  texts: { position: 'absolute', left: 8, right: 8, bottom: 8, gap: 2 },
  badge: { ...textStyles.badge, ...onPicture },
  name: { ...textStyles.smallStrong, ...onPicture },
});
