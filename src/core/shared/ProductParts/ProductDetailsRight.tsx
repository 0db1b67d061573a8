import { StyleSheet } from 'react-native';

import { isTovrin } from '@/config/brand';
import { textStyles } from '@/core/components/text/textStyles';
import { PriceTagController } from '@/core/shared/PriceTag/PriceTagController';
import type { Product, ProductPrices } from '@/domain/product';

import { getSizePrice } from './ProductPrice';

interface ProductDetailsRightProps {
  product: Product;
  selectedSize?: string | null;
  selectedLength?: string | null;
  isPDP?: boolean;
}

/** The prices tell what the cheapest size costs. */
function pricesOf({ product, selectedSize, selectedLength }: ProductDetailsRightProps): ProductPrices | undefined {
  const { c_prices: prices } = product;
  const value = getSizePrice({ product, selectedSize, selectedLength });
  return value && prices?.sales ? { ...prices, sales: { ...prices.sales, value } } : prices;
}

/** The price in the head of the product page: a range until a size is chosen. */
export const ProductDetailsRight = ({ product, selectedSize, selectedLength, isPDP }: ProductDetailsRightProps) => (
  <PriceTagController
    prices={pricesOf({ product, selectedSize, selectedLength })}
    priceMax={selectedSize ? undefined : product.priceMax}
    listPriceDate={product.listPriceDate}
    isPDP={isPDP}
    isTovrinPDP={isTovrin()}
    customTextStyle={styles.price}
  />
);

const styles = StyleSheet.create({ price: { ...textStyles.price } });
