import { StyleSheet } from 'react-native';

import { isTovrin } from '@/config/brand';
import { textStyles } from '@/core/components/text/textStyles';
import { PriceTagController } from '@/core/shared/PriceTag/PriceTagController';
import type { Product } from '@/domain/product';

import { inChosenSize } from './ProductPrice';

interface ProductDetailsRightProps {
  product: Product;
  selectedSize?: string | null;
  selectedLength?: string | null;
  isPDP?: boolean;
}

/** The price in the header of the product page. Shows a price range until the price of a chosen size is known. */
export const ProductDetailsRight = ({ product, selectedSize, selectedLength, isPDP }: ProductDetailsRightProps) => (
  <PriceTagController
    prices={inChosenSize(product, selectedSize, selectedLength).c_prices}
    priceMax={selectedSize && product.sizePrices !== 'awaited' ? undefined : product.priceMax}
    listPriceDate={product.listPriceDate}
    isPDP={isPDP}
    isTovrinPDP={isTovrin()}
    customTextStyle={styles.price}
  />
);

const styles = StyleSheet.create({ price: { ...textStyles.price } });
