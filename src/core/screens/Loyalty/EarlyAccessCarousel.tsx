import type { StackNavigationProp } from '@react-navigation/stack';
import { Pressable, ScrollView, Text, View } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { KEYS, TAB } from '@/constants/navigation';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { AppImage } from '@/core/components/pictures/AppImage';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { PriceTagController } from '@/core/shared/PriceTag/PriceTagController';
import { ProductBadgeTitle } from '@/core/shared/ProductTile/ProductBadge';
import type { ProductListItem } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { fetchProduct } from '@/store/PDP';
import { resetPLP } from '@/store/PLP';
import { updateCategoryId } from '@/store/shop/subCategories';
import { isNotLoadedYet } from '@/store/status';

const CATEGORY = { categoryId: isTovrin() ? 'tvr_early_access' : 'kst_early_access', categoryName: 'EARLY ACCESS' };

interface EarlyAccessCarouselProps {
  navigation: StackNavigationProp<RouteParams>;
}

/** Products that members may buy before others. */
export function EarlyAccessCarousel({ navigation }: EarlyAccessCarouselProps) {
  const dispatch = useAppDispatch();
  const products = useAppSelector(({ loyaltyCore }) => loyaltyCore.productsEarlyAccessCarousel);
  const isLoading = useAppSelector(({ loyaltyCore }) => isNotLoadedYet(loyaltyCore.earlyAccessStatus));
  if (!products.length && !isLoading) return null;

  const openCategory = () => {
    dispatch(resetPLP());
    dispatch(updateCategoryId({ ...CATEGORY, tab: TAB.LOYALTY }));
    navigation.navigate(KEYS.CATEGORY, { tab: TAB.LOYALTY, cameFrom: 'loyalty' });
  };

  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <Text role="heading" style={styles.title}>
          <Text style={styles.caption}>{`${mergedTranslator.t('profile.loyalty.earlyAccessCarouselTitle')}\n`}</Text>
          {mergedTranslator.t('profile.loyalty.earlyAccessCategoryName')}
        </Text>
        <PressableLinkText
          text={mergedTranslator.t('profile.loyalty.seeAll')}
          onPress={openCategory}
          textStyle={styles.seeAll}
        />
      </View>
      <ScrollView
        horizontal
        scrollsToTop={false}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.tiles}
      >
        {products.length ? (
          products.map((product) => <CarouselTile key={product.productId} product={product} navigation={navigation} />)
        ) : (
          <SkeletonLoader>
            <View style={styles.tiles}>
              <View style={styles.awaited} />
              <View style={styles.awaited} />
              <View style={styles.awaited} />
            </View>
          </SkeletonLoader>
        )}
      </ScrollView>
    </View>
  );
}

function CarouselTile({ product, navigation }: EarlyAccessCarouselProps & { product: ProductListItem }) {
  const dispatch = useAppDispatch();
  const { productId, image, name, c_prices, priceMax } = product;
  const open = () => void dispatch(fetchProduct({ productId, storeInPocket: true, navigation }));
  return (
    <Pressable role="button" onPress={open} style={dimWhilePressed(styles.tile)}>
      <AppImage source={image} style={styles.picture} />
      <ProductBadgeTitle product={product} />
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <PriceTagController prices={c_prices} priceMax={priceMax} />
    </Pressable>
  );
}

const WIDTH = DEVICE_WIDTH / 2.7;
const HEIGHT = (DEVICE_WIDTH * 2) / 3.5;
const MARGIN = DEVICE_WIDTH * 0.05;
const ink = { color: COLORS.BRAND_PRIMARY_BLACK } as const;

const styles = BrandStyleSheet.create({
  section: { alignSelf: 'stretch', paddingTop: DEVICE_HEIGHT * 0.045 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    gap: 12,
    marginHorizontal: MARGIN,
    marginBottom: 16,
  },
  caption: { ...textStyles.body, ...ink },
  // Leaves room for the link on the right, even in French.
  title: { ...textStyles.headline, ...ink, maxWidth: DEVICE_WIDTH * 0.66 },
  seeAll: { ...textStyles.body, ...ink, textTransform: 'capitalize', tovrin: { textTransform: 'uppercase' } },
  tiles: { flexDirection: 'row', gap: 10, paddingHorizontal: MARGIN, paddingBottom: DEVICE_HEIGHT * 0.02 },
  tile: { width: WIDTH, gap: 3 },
  picture: { width: WIDTH, height: HEIGHT },
  awaited: { width: WIDTH, height: HEIGHT, backgroundColor: COLORS.BLACK },
  name: { ...textStyles.small, ...ink },
});
