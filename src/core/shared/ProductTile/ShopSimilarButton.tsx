import type { StackNavigationProp } from '@react-navigation/stack';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { isFeatureActive, SyteFeatureFlag } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { KEYS } from '@/constants/navigation';
import { STYLES } from '@/constants/styles';
import { Button } from '@/core/components/buttons/Button';
import { SearchIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { SyteTags } from '@/domain/visualSearch';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
// eslint-disable-next-line @typescript-eslint/no-restricted-imports -- only the older search opens a "not found" screen
import { SyteActions } from '@/store/older';

interface ShopSimilarButtonProps {
  productId: string;
  picture: string;
  navigation: Pick<StackNavigationProp<RouteParams>, 'navigate' | 'isFocused'>;
  style?: StyleProp<ViewStyle>;
}

/** Searches for products that look like the picture of a tile. Hidden if visual search isn't available. */
export function ShopSimilarButton({ productId, picture, navigation, style }: ShopSimilarButtonProps) {
  const dispatch = useAppDispatch();
  const isOffered = useAppSelector(({ featureFlags }) => isFeatureActive(featureFlags, SyteFeatureFlag));
  if (!isOffered) return null;
  const search = () => {
    if (!navigation.isFocused()) return;
    void dispatch(SyteActions.fetchBoundsByURL(picture));
    dispatch(SyteActions.selectSimilarImage(picture));
    dispatch(SyteActions.openSyte({ tag: SyteTags.DISCOVERY_BUTTON, placement: 'category-page', sku: productId }));
    navigation.navigate(KEYS.SYTE_RESULTS_SCREEN);
  };
  return (
    <Button
      type={STYLES.ICON_TEXT_BTN}
      icon={<SearchIcon />}
      caption={mergedTranslator.t('product.shopSimilar')}
      onPress={search}
      hitSlop={6}
      buttonStyles={[styles.button, style]}
      buttonContentStyles={styles.content}
      captionStyles={styles.caption}
      testID="tile-shop-similar"
    />
  );
}

const styles = StyleSheet.create({
  button: {
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: COLORS.BLACK,
    backgroundColor: 'rgba(255, 255, 255, 0.92)',
  },
  content: { gap: 6 },
  caption: { ...textStyles.tinyStrong, flexShrink: 1 },
});
