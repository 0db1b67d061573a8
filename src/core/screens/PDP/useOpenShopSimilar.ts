import { STACKS } from '@/constants/navigation';
import { useAppDispatch } from '@/store';
import { cleanShopSimilar, fetchBoundsByURL, selectSimilarImage } from '@/store/visualSearch';

import { type ProductPageNavigation, usePageNow } from './pageNow';

/** Opens what looks like the product, or like one of its pictures. */
export function useOpenShopSimilar(navigation: ProductPageNavigation, page: number): (imageUrl?: string) => void {
  const dispatch = useAppDispatch();
  const read = usePageNow(page);
  return (imageUrl?: string) => {
    const { own, product } = read();
    if (!own || !product || !navigation.isFocused()) return;
    // A page below may have left its search.
    dispatch(cleanShopSimilar());
    if (imageUrl) {
      void dispatch(fetchBoundsByURL(imageUrl));
      dispatch(selectSimilarImage(imageUrl));
    }
    const { selectedSize, selectedLength } = own;
    // The page may have been opened from such results: they stay below it.
    navigation.push(STACKS.MODALS_STACK, {
      screen: 'ShopSimilarModalScreen',
      params: { product, selectedSize, selectedLength, isLoaded: true },
    });
  };
}
