import { createContext, useContext } from 'react';

import { useAppSelector } from '@/store';
import type { ProductPageState } from '@/store/PDP';

/** The state of the surrounding product page. Uses a context, because several pages can be mounted at once. */
export const ProductPageContext = createContext<ProductPageState | null>(null);

/**
 * Returns the state of the surrounding product page. Components outside product pages get the state of the product page
 * that was in front last.
 */
export function useProductPageState(): ProductPageState {
  const ofPage = useContext(ProductPageContext);
  const latest = useAppSelector(({ PDP }) => (ofPage ? null : PDP));
  return (ofPage ?? latest) as ProductPageState;
}
