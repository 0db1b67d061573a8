import { STACKS } from '@/constants/navigation';
import { SyteTags } from '@/domain/visualSearch';
import { useAppDispatch } from '@/store';
import { cleanShopSimilar, fetchBoundsByURL, openSyte, selectSimilarImage } from '@/store/visualSearch';

import { type ProductPageNavigation, usePageGetter } from './pageGetter';

/** Opens a visual search for the product, or for one of its pictures. */
export function useOpenShopSimilar(navigation: ProductPageNavigation, page: number): (imageUrl?: string) => void {
  const dispatch = useAppDispatch();
  const read = usePageGetter(page);
  return (imageUrl?: string) => {
    const { own, product } = read();
    if (!own || !product || !navigation.isFocused()) return;
    // Remove the results of the previous visual search from the store.
    dispatch(cleanShopSimilar());
    if (imageUrl) {
      void dispatch(fetchBoundsByURL(imageUrl));
      dispatch(selectSimilarImage(imageUrl));
    }
    dispatch(openSyte({ tag: SyteTags.DISCOVERY_BUTTON, placement: 'product-page', sku: product.id }));
    const { selectedSize, selectedLength } = own;
    navigation.navigate(STACKS.MODALS_STACK, {
      screen: 'ShopSimilarModalScreen',
      params: { product, selectedSize, selectedLength, isLoaded: true },
    });
  };
}
