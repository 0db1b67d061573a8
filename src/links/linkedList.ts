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
 * Opens a tab's product list before the link's category is loaded. Removes the tab's previous category first. Otherwise
 * the list would load the previous category.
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

/**
 * Loads a link's category into the tab's list. If the category no longer exists, opens the home screen with a
 * toast.
 */
export function loadLinkedCategory(tab: Tab, categoryId: string): AppThunk<Promise<void>> {
  return async (dispatch, getState) => {
    await dispatch(fetchSubCategories({ categoryId, tab, isForDeeplinking: true }));
    const { awaited } = getState().subCategories[tab];
    if (awaited?.categoryId !== categoryId || awaited.failure !== 'gone') return;
    dispatch(resetTabSubcategories({ tab }));
    handle404(dispatch);
  };
}
