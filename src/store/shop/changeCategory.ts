import type { Tab } from '@/constants/navigation';

import type { AppThunk } from '..';
import { resetPLP, setAppliedFilters } from '../PLP';
import { updateCategoryId } from './subCategories';

/**
 * Switches a tab's list to another category. Keeps the sort order but removes the filters, which the new category may
 * not have.
 */
export const changeCategory =
  (category: { tab: Tab; categoryId: string; categoryName: string }): AppThunk =>
  (dispatch, getState) => {
    const { sortBy } = getState().PLP.filtersApplied;
    dispatch(updateCategoryId(category));
    dispatch(resetPLP());
    if (sortBy) dispatch(setAppliedFilters({ sortBy }));
  };
