import type { StackScreenProps } from '@react-navigation/stack';

import { KEYS } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
import { fetchProduct } from '@/store/PDP';

import { SearchResults } from './SearchResults';

/** Shows the results of a visual search, started with a photo, a gallery picture or a picture from a product list. */
export function VisualSearchResultsScreen({ navigation }: StackScreenProps<RouteParams, 'VisualSearchResultsScreen'>) {
  const dispatch = useAppDispatch();
  return (
    <SearchResults
      openFilters={() => navigation.navigate(KEYS.SYTE_FILTER_SCREEN)}
      navigateToProduct={(productId, syteEventInfo) => {
        void dispatch(fetchProduct({ productId, storeInPocket: true, navigation, navParams: { syteEventInfo } }));
      }}
    />
  );
}
