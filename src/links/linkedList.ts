import { KEYS, LIST_STACKS, STACKS, type Tab } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import type { AppDispatch, AppThunk } from '@/store';
import { resetFiltersApplied, setSearchTerm } from '@/store/PLP';
import { awaitCategory, fetchSubCategories, resetTabSubcategories } from '@/store/shop/subCategories';
import { addToastI18n } from '@/store/toasts';

export function handle404(dispatch: AppDispatch): void {
  NavigationService.navigate(KEYS.HOME);
  dispatch(addToastI18n('CategoryActions', 'fetchCategories', { e: 'page not found while deeplinking' }));
}

/**
 * Shows the list of a tab before its category is known. The tab gives up what it has shown first: a list
 * loads whatever category it finds when it gains focus.
 */
export function openLinkedList(tab: Tab, productId?: string): AppThunk<Promise<void>> {
  return async (dispatch) => {
    dispatch(setSearchTerm({ tab, searchTerm: null }));
    dispatch(resetFiltersApplied());
    dispatch(awaitCategory({ tab, productId }));
    NavigationService.navigate(STACKS.MAIN_TAB_STACK, {
      screen: LIST_STACKS[tab],
      params: { screen: KEYS.CATEGORY, params: { cameFrom: 'link', tab }, initial: false },
    });
    await NavigationService.whenShown(KEYS.CATEGORY);
  };
}

/** Fills the tab's list with the category of a link. One that is gone leads home, with a notice. */
export function loadLinkedCategory(tab: Tab, categoryId: string): AppThunk<Promise<void>> {
  return async (dispatch, getState) => {
    await dispatch(fetchSubCategories({ categoryId, tab, isForDeeplinking: true }));
    const { awaited } = getState().subCategories[tab];
    if (awaited?.categoryId !== categoryId || awaited.failure !== 'gone') return;
    dispatch(resetTabSubcategories({ tab }));
    handle404(dispatch);
  };
}
