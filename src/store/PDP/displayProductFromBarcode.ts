import { TAB } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { describeFailure } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';

import type { AppThunk } from '..';
import { resetPLP } from '../PLP';
import { fetchSubCategories } from '../shop/subCategories';
import { fetchProduct } from './fetchProduct';
import { PDPSlice, TagScannerState } from './slice';

const { setTagScannerState } = PDPSlice.actions;

/** Opens the product page for a scanned tag, on top of the scanner. */
export function displayProductFromBarcode(barcode: string): AppThunk<Promise<void>> {
  return async (dispatch, getState) => {
    const { page, tagScannerState } = getState().PDP;
    // The camera keeps reading the tag while the product is loading. Ignore this, so that only one page opens.
    if (tagScannerState === TagScannerState.Loading) return;
    const productId = barcode.trim();
    if (['', '.', '..'].includes(productId)) {
      dispatch(setTagScannerState(TagScannerState.NotFound));
      return;
    }
    dispatch(setTagScannerState(TagScannerState.Loading));

    const product = await dispatch(
      fetchProduct({
        productId,
        storeInPocket: true,
        navigation: NavigationService,
        navParams: { cameFrom: 'tagScanner' },
        onFailure: (error) => {
          const isUnknown = describeFailure(error).status === 404;
          if (!isUnknown) LogService.error('TagScanner', 'Scanning Failed', error);
          dispatch(setTagScannerState(isUnknown ? TagScannerState.NotFound : TagScannerState.Error, page));
        },
      }),
    );
    if (!product) return;
    // Load the product's category in the home tab: the product page reads it there, for example for analytics.
    dispatch(resetPLP());
    void dispatch(fetchSubCategories({ categoryId: product.primaryCategoryId, tab: TAB.HOME, isFromTagScanner: true }));
  };
}
