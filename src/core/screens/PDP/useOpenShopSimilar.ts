import { STACKS } from '@/constants/navigation';
import { SyteTags } from '@/domain/visualSearch';
import { useAppDispatch } from '@/store';
import { cleanShopSimilar, fetchBoundsByURL, openSyte, selectSimilarImage } from '@/store/visualSearch';

import { type ProductPageNavigation, usePageNow } from './pageNow';

/** Opens what looks like the product, or like one of its pictures. */
export function useOpenShopSimilar(navigation: ProductPageNavigation, page: number): (imageUrl?: string) => void {
  const dispatch = useAppDispatch();
  const read = usePageNow(page);
  return (imageUrl?: string) => {
    const { own, product } = read();
    if (!own || !product || !navigation.isFocused()) return;
    // Removes the search of a page below.
    dispatch(cleanShopSimilar());
    if (imageUrl) {
      void dispatch(fetchBoundsByURL(imageUrl));
      dispatch(selectSimilarImage(imageUrl));
    }
    dispatch(openSyte({ tag: SyteTags.DISCOVERY_BUTTON, placement: 'product-page', sku: product.id }));
    const { selectedSize, selectedLength } = own;
    // `push`, since this page may have been opened from such results: those stay below it.
    navigation.push(STACKS.MODALS_STACK, {
      screen: 'ShopSimilarModalScreen',
      params: { product, selectedSize, selectedLength, isLoaded: true },
    });
  };
}
