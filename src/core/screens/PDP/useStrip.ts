import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { useAppSelector } from '@/store';
import type { RecommendationsState, Strip } from '@/store/recommendations';

import { useLatestOwn } from './useLatestOwn';

/**
 * Returns the products of one row of recommendations. The store contains only the recommendations of the current
 * product page. Each page therefore keeps its products until it has loaded new ones. Without the row, the page would
 * get shorter and lose its scroll position.
 */
export function useStrip<Name extends Strip>(name: Name): RecommendationsState[Name] | undefined {
  const { page } = useProductPageState();
  const isCurrent = useAppSelector(({ PDP }) => PDP.page === page);
  const products = useAppSelector(({ recommendations }) => recommendations[name]);
  const isLoaded = useAppSelector(({ recommendations }) => !!recommendations.isStripLoaded[name]);
  return useLatestOwn(products, isCurrent && isLoaded);
}
