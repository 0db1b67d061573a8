import { createContext, useContext } from 'react';

import { useAppSelector } from '@/store';
import type { ProductPageState } from '@/store/PDP';

/** Given by each product page to its parts: pages lie over each other, and all of them can be in sight. */
export const ProductPageContext = createContext<ProductPageState | null>(null);

/** What the page shows that the caller stands on; outside of one, the product opened last. */
export function useProductPageState(): ProductPageState {
  const ofPage = useContext(ProductPageContext);
  const latest = useAppSelector(({ PDP }) => (ofPage ? null : PDP));
  return (ofPage ?? latest) as ProductPageState;
}
