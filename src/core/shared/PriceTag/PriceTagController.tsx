import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { isUSA } from '@/config/country';
import type { ProductPrices } from '@/domain/product';
import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

import { getPriceLines, type PriceConfig, struckPriceLabel } from './priceLines';
import { ProductPriceDisplay } from './ProductPriceDisplay';

interface PriceTagControllerProps {
  prices?: ProductPrices;
  priceMax?: number;
  listPriceDate?: string;
  /** Set on product pages, lists and the home screen: builds for the United States show prices differently there. */
  isPDP?: boolean;
  isProductCarosuel?: boolean;
  /** Shows all prices in black. */
  isTovrinPDP?: boolean;
  customStyles?: StyleProp<ViewStyle>;
  customTextStyle?: StyleProp<TextStyle>;
}

/** Shows the prices of a product, which can differ between guests and signed-in customers. */
export function PriceTagController({
  prices = {},
  priceMax,
  listPriceDate,
  isPDP = false,
  isProductCarosuel = false,
  isTovrinPDP,
  customStyles,
  customTextStyle,
}: PriceTagControllerProps) {
  const isSignedIn = useAppSelector(loggedIn);
  const isCompared = isPDP && isUSA();
  const lines = getPriceLines(prices, {
    priceMax,
    isSignedIn,
    isProductCarousel: isProductCarosuel,
    isAllBlack: isTovrinPDP,
    hasNoRange: isCompared,
  });
  return (
    <View style={[styles.row, customStyles]}>
      {isCompared ? (
        <ProductPriceDisplay priceConfigs={lines} listPriceDate={listPriceDate} />
      ) : (
        <PriceTagMap priceConfigs={lines} customTextStyle={customTextStyle} />
      )}
    </View>
  );
}

interface PriceTagMapProps {
  priceConfigs: readonly PriceConfig[];
  customTextStyle?: StyleProp<TextStyle>;
}

export const PriceTagMap = ({ priceConfigs, customTextStyle }: PriceTagMapProps) =>
  priceConfigs
    .filter(({ text }) => text)
    .map(({ text, priceStyle, isStrike, priceType }) => (
      <Text
        key={priceType ?? 'range'}
        style={[priceStyle, isStrike && styles.struck, customTextStyle]}
        accessibilityLabel={isStrike ? struckPriceLabel(text) : undefined}
      >
        {text}
      </Text>
    ));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  struck: { textDecorationLine: 'line-through' },
});
