import { Text, View } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { struckPriceLabel } from '@/core/shared/PriceTag/priceLines';
import type { Product } from '@/domain/product';
import { formatPrice } from '@/utilities/prices';

type PricedProduct = Pick<Product, 'salePrice' | 'listPrice' | 'promotionPrice' | 'priceMax' | 'skus'>;

interface ProductPriceProps {
  product: PricedProduct;
  selectedSize?: string | null;
  selectedLength?: string | null;
}

/** Only a product whose sizes differ in price has a price of the size. */
export function getSizePrice({ product, selectedSize, selectedLength }: ProductPriceProps): number | undefined {
  const { priceMax, skus } = product;
  if (!priceMax || !selectedSize) return undefined;
  const sizes = Array.isArray(skus) ? skus : selectedLength && skus[selectedLength];
  return sizes ? sizes.find(({ size }) => size.value === selectedSize)?.price : undefined;
}

/** What is paid, and over it the price that it replaces. */
function getPrices(props: ProductPriceProps): { price?: string; struck?: string } {
  const { salePrice, listPrice, promotionPrice, priceMax } = props.product;
  const base = formatPrice(getSizePrice(props) || listPrice);
  if (salePrice && listPrice && promotionPrice) return { struck: base, price: formatPrice(promotionPrice) };
  if (salePrice && listPrice && salePrice < listPrice) return { struck: base, price: formatPrice(salePrice) };
  if (priceMax && !props.selectedSize) return { price: `${formatPrice(salePrice)} - ${formatPrice(priceMax)}` };
  return { price: base };
}

/** The price of a product in the size chosen, in one or two lines. */
export function ProductPrice(props: ProductPriceProps) {
  const { price, struck } = getPrices(props);
  return (
    <View accessible testID={ACCESSIBILITY_LABELS.PRODUCT_PRICE}>
      {!!struck && (
        <Text style={styles.struck} accessibilityLabel={struckPriceLabel(struck)}>
          {struck}
        </Text>
      )}
      <Text style={struck ? styles.reduced : styles.price}>{price}</Text>
    </View>
  );
}

const styles = BrandStyleSheet.create({
  price: { ...textStyles.body, color: COLORS.BLACK },
  struck: {
    ...textStyles.body,
    color: COLORS.BLACK,
    textDecorationLine: 'line-through',
    tovrin: { color: COLORS.MINE_SHAFT_GRAY },
  },
  reduced: { ...textStyles.body, color: COLORS.JAZZBERRY_JAM, tovrin: { marginTop: 2 } },
});
