import type { Tab } from '@/constants/navigation';
import type { AppThunk } from '@/store';
import { resetPLP, setAppliedFilters } from '@/store/PLP';
import { updateCategoryId } from '@/store/shop/subCategories';

/** Gives the list of a tab another category. Its order stays; filters may not fit the next category. */
export const changeCategory =
  (category: { tab: Tab; categoryId: string; categoryName: string }): AppThunk =>
  (dispatch, getState) => {
    const { sortBy } = getState().PLP.filtersApplied;
    dispatch(updateCategoryId(category));
    dispatch(resetPLP());
    if (sortBy) dispatch(setAppliedFilters({ sortBy }));
  };
