import { createContext, useContext } from 'react';

import { useAppSelector } from '@/store';
import type { ProductPageState } from '@/store/PDP';

/** State of the surrounding product page. A context, since several pages can be mounted at once. */
export const ProductPageContext = createContext<ProductPageState | null>(null);

/** The state of the surrounding product page; outside of one, that of the page opened last. */
export function useProductPageState(): ProductPageState {
  const ofPage = useContext(ProductPageContext);
  const latest = useAppSelector(({ PDP }) => (ofPage ? null : PDP));
  return (ofPage ?? latest) as ProductPageState;
}
