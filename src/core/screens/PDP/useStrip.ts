import { useIsFocused } from '@react-navigation/native';

import { useAppSelector } from '@/store';
import type { RecommendationsState, Strip } from '@/store/recommendations';

import { useLatestOwn } from './useLatestOwn';

/**
 * Returns the products of one row of recommendations. All product pages share one slot of the store, which is cleared
 * when another page opens. Each page keeps its products until new ones arrive: without them the page would get shorter
 * and lose its scroll position.
 */
export function useStrip<Name extends Strip>(name: Name): RecommendationsState[Name] | undefined {
  const isFocused = useIsFocused();
  const products = useAppSelector(({ recommendations }) => recommendations[name]);
  const isLoaded = useAppSelector(({ recommendations }) => !!recommendations.isStripLoaded[name]);
  return useLatestOwn(products, isFocused && isLoaded);
}
