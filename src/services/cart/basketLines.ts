import type { Basket, BasketLine } from '@/domain/basket';

export const linesOf = (basket: Basket | undefined): BasketLine[] => basket?.product_items ?? [];

export const getProductIdsFromBasket = (basket: Basket | undefined): string[] =>
  linesOf(basket).map(({ product_id }) => product_id);

/** All pieces in the bag. */
export const getAmountOfProductsInBasket = (basket: Basket | undefined): number =>
  linesOf(basket).reduce((sum, { quantity }) => sum + quantity, 0);

export const isProductOnBasket = (basket: Basket | undefined, sku: string): boolean =>
  getProductIdsFromBasket(basket).includes(sku);
