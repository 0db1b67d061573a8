import { useRef, useState } from 'react';
import { Animated } from 'react-native';

import { delay, fadeIn, fadeOut } from '@/core/components/motion/fades';
import type { Product, ProductSku } from '@/domain/product';
import { moveScreenReader } from '@/platform/screenReader';
import { useAppDispatch } from '@/store';
import {
  cleanSelectSize,
  fetchProduct,
  isOutOfStock,
  isRestockOptionAvailable,
  selectLength,
  selectSize,
  sizesIn,
} from '@/store/PDP';
import { saveOpenedSku } from '@/store/recommendations';

import { usePageGetter } from './pageGetter';
import { Refs } from './Refs';

export type SizeChoice = ReturnType<typeof useSizeChoice>;

/** Handles the choice of colour, size and length, and the fade animation while they change. */
export function useSizeChoice(page: number) {
  const dispatch = useAppDispatch();
  const read = usePageGetter(page);
  const [colorChanging, setColorChanging] = useState(false);
  const [hasChosenSize, setHasChosenSize] = useState(false);
  const [opacity] = useState(() => new Animated.Value(1));

  /** Moves the screen reader past the recommendations and reviews, which separate the sizes from the button. */
  const goToBagButton = () => {
    const button = Refs.getRef('bagButton', page);
    if (button) moveScreenReader(button);
  };

  const choose = (product: Product, sku: ProductSku) =>
    dispatch(selectSize({ productId: sku.skuId, size: sku.size.value, skus: product.skus, prices: product }, page));

  const selectColor = (productId: string) => {
    if (!productId || colorChanging) return;
    setColorChanging(true);
    fadeOut(opacity, () => void changeColor(productId));
  };
  const changeColor = async (productId: string) => {
    // Don't load the colour if the customer has left the page during the fade.
    const isOnTop = read().state.PDP.page === page;
    const loaded = isOnTop && (await dispatch(fetchProduct({ productId })));
    if (loaded) {
      keepSize(loaded);
      dispatch(saveOpenedSku({ productId }));
    }
    fadeIn(opacity);
    setColorChanging(false);
  };
  const keepSize = (product: Product) => {
    const { own, state } = read();
    if (!own?.selectedSize) return;
    const { selectedSize, selectedLength } = own;
    const sku = sizesIn(product.skus, selectedLength).find(({ size }) => size.value === selectedSize);
    const isAvailable =
      sku?.inventory && (!isOutOfStock(sku.inventory) || isRestockOptionAvailable(sku.inventory, state.featureFlags));
    if (isAvailable) choose(product, sku);
    else dispatch(cleanSelectSize(undefined, page));
  };

  const sizeToTake = useRef<() => void>(undefined);
  const selectSizeOf = (skuId: string) => {
    const sizesNow = () => {
      const { own, product } = read();
      return own && product ? sizesIn(product.skus, own.selectedLength) : [];
    };
    const pressed = sizesNow().find((one) => one.skuId === skuId);
    const take = () => {
      const { product } = read();
      // Another colour may have loaded since the press. The same size then has another SKU.
      const sku = sizesNow().find(({ size }) => size.value === pressed?.size.value);
      if (product && sku) choose(product, sku);
    };
    dispatch(saveOpenedSku({ productId: skuId }));
    // Stay here if the customer can also choose a length: the lengths follow the sizes.
    const goOn = () => !read().product?.hasLengths && goToBagButton();
    if (hasChosenSize) {
      take();
      goOn();
      return;
    }
    sizeToTake.current = take;
    // Fade, since the bottom banner changes from a single button to the product row.
    fadeOut(opacity, () => {
      takeSize();
      delay(100, () => fadeIn(opacity, goOn));
    });
  };
  const takeSize = () => {
    sizeToTake.current?.();
    sizeToTake.current = undefined;
  };
  /** Returns the chosen SKU. If a size was just pressed, applies that size now instead of after the fade. */
  const chosenSkuId = () => {
    takeSize();
    return read().own?.selectedSkuId;
  };

  const chooseLength = (length: string) => {
    const { own, product } = read();
    if (!own || !product) return;
    const { selectedSize } = own;
    dispatch(selectLength(length, page));
    const sku = selectedSize && sizesIn(product.skus, length).find(({ size }) => size.value === selectedSize);
    if (!sku) return;
    if (isOutOfStock(sku.inventory)) {
      dispatch(cleanSelectSize(undefined, page));
      return;
    }
    choose(product, sku);
    goToBagButton();
  };

  return {
    opacity,
    hasChosenSize,
    setHasChosenSize,
    colorChanging,
    selectColor,
    selectSizeOf,
    chosenSkuId,
    chooseLength,
    keepSize,
  };
}
