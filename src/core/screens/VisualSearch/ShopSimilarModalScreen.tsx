import type { StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { MODALS, STACKS } from '@/constants/navigation';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { useHeaderTop } from '@/core/components/layout/screenEdges';
import { HeadingText } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { ProductPrice } from '@/core/shared/ProductParts/ProductPrice';
import { ReplaceImageButton } from '@/core/shared/ReplaceImageButton';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
import { fetchProduct } from '@/store/PDP';
import { cleanRecommendations } from '@/store/recommendations';
import { ellipsifyString } from '@/utilities/texts';

import { SearchResults } from './SearchResults';

/** Opened from a product page. Shows products that look similar. */
export function ShopSimilarModalScreen({ navigation, route }: StackScreenProps<RouteParams, 'ShopSimilarModalScreen'>) {
  const dispatch = useAppDispatch();
  const marginTop = useHeaderTop();
  const [footHeight, setFootHeight] = useState(0);

  const close = () => {
    if (navigation.isFocused()) navigation.goBack();
  };

  return (
    <View style={[styles.panel, { marginTop }]}>
      <SearchResults
        title={<Title {...route.params} />}
        bottomRoom={footHeight}
        openFilters={() => navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.SYTE_FILTER_SCREEN_NEW })}
        navigateToProduct={(productId, syteEventInfo) => {
          // A second quick tap would clear the recommendations of the page that has just opened.
          if (!navigation.isFocused()) return;
          dispatch(cleanRecommendations());
          void dispatch(fetchProduct({ productId, storeInPocket: true, navigation, navParams: { syteEventInfo } }));
        }}
      />
      <View style={styles.foot} onLayout={({ nativeEvent }) => setFootHeight(nativeEvent.layout.height)}>
        <BottomButton
          buttonText={mergedTranslator.t('PDP.closeButtonCapture')}
          onPressExtra={close}
          testID="button-close-similar"
        />
      </View>
    </View>
  );
}

const LONGEST_NAME = 30;

const Title = ({ isLoaded, product, ...choice }: RouteParams['ShopSimilarModalScreen']) => (
  <View style={styles.title}>
    <HeadingText style={styles.name} numberOfLines={1}>
      {isLoaded && ellipsifyString(product?.name ?? '', LONGEST_NAME)}
    </HeadingText>
    <View style={styles.row}>
      {isLoaded && product ? <ProductPrice product={product} {...choice} /> : <Text style={styles.noPrice}>$--</Text>}
      <ReplaceImageButton />
    </View>
  </View>
);

const styles = StyleSheet.create({
  // The screen itself is transparent, so that the product page stays visible above the panel.
  panel: { flex: 1, backgroundColor: COLORS.WHITE },
  title: { gap: 8, paddingTop: DEVICE_HEIGHT * 0.02, paddingBottom: 10, paddingHorizontal: DEVICE_WIDTH * 0.04 },
  name: { ...textStyles.leadStrong, color: COLORS.BLACK, textAlign: 'center' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  noPrice: { ...textStyles.price, color: COLORS.BLACK },
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.92)',
  },
});
