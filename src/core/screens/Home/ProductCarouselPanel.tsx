import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { Animated, ScrollView, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { textStyles } from '@/core/components/text/textStyles';
import { TileSkeleton } from '@/core/shared/ProductTile/TileSkeleton';
import type { ProductCarouselPanelRecord } from '@/services/content/translators';
import { useAppSelector } from '@/store';
import { STATUS } from '@/store/status';

import type { HomeNavigation } from './onPanelPress';
import { IsInReachContext } from './preloadDistance';
import { NoImageItem, ProductCarouselItem } from './ProductCarouselItem';

/** Number of tiles that load their picture before the row is scrolled: the visible ones and one more. */
const FIRST_TILES = 4;

/** Covers the tiles with placeholders while the page reloads, so that no outdated price is visible. */
function useReloadCover() {
  const isReloading = useAppSelector(({ homeCMS }) => homeCMS.status === STATUS.FETCHING);
  const [opacity] = useState(() => new Animated.Value(0));
  // Render no placeholders before the first reload.
  const [isDrawn, setIsDrawn] = useState(false);
  if (isReloading && !isDrawn) setIsDrawn(true);
  useEffect(() => {
    if (!isDrawn) return undefined;
    // Fades in, so that a fast response doesn't cause a flicker.
    const fade = Animated.timing(opacity, { toValue: isReloading ? 1 : 0, duration: 250, useNativeDriver });
    fade.start();
    return () => fade.stop();
  }, [isDrawn, isReloading, opacity]);
  return { isDrawn, isReloading, opacity };
}

/** A titled row of products that the editors chose. */
export function ProductCarouselPanel({ panel }: { panel: ProductCarouselPanelRecord }) {
  const navigation = useNavigation<HomeNavigation>();
  const isInReach = useContext(IsInReachContext);
  const { isDrawn, isReloading, opacity } = useReloadCover();
  const [isMoved, setIsMoved] = useState(false);
  const items = panel.productItems ?? [];
  if (items.length === 0) return null;

  return (
    <View style={styles.panel}>
      <Text style={styles.title} role="heading">
        {panel.title}
      </Text>
      <ScrollView
        horizontal
        scrollsToTop={false}
        showsHorizontalScrollIndicator={false}
        onScroll={() => setIsMoved(true)}
        scrollEventThrottle={100}
      >
        {items.map((item, index) => (
          <View key={`${index}-${item.panel_product_item_id}`}>
            <ProductCarouselItem
              item={item}
              navigation={navigation}
              isPictureWaiting={!isInReach || (index >= FIRST_TILES && !isMoved)}
            />
            {isDrawn && (
              <Animated.View style={[styles.cover, { opacity }]} pointerEvents={isReloading ? 'auto' : 'none'}>
                <TileSkeleton />
              </Animated.View>
            )}
          </View>
        ))}
        <View style={styles.end}>
          <NoImageItem />
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { paddingTop: 16, paddingBottom: 20 },
  title: { ...textStyles.section, marginLeft: DEVICE_WIDTH * 0.03, marginBottom: 12, color: COLORS.BLACK },
  cover: { ...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: COLORS.WHITE },
  end: { marginHorizontal: DEVICE_WIDTH * 0.03 },
});
