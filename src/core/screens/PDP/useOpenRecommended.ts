import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';

import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
import { fetchProduct } from '@/store/PDP';
import { cleanRecommendations } from '@/store/recommendations';

interface RecommendedProduct {
  productId: string;
  productName?: string;
}

/** Opens a recommended product over the page. Clears the recommendations, since the next page loads its own. */
export function useOpenRecommended() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<StackNavigationProp<RouteParams, 'ProductPage'>>();
  const { params } = useRoute<RouteProp<RouteParams, 'ProductPage'>>();

  return ({ productId, productName }: RecommendedProduct) => {
    // Ignore a second quick tap: it would clear the recommendations of the page that has just opened.
    if (!navigation.isFocused()) return;
    dispatch(cleanRecommendations());
    void dispatch(
      fetchProduct({ productId, storeInPocket: true, navigation, navParams: { tab: params.tab, productName } }),
    );
  };
}
