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
 * Opens a tab's product list before its category is loaded. Resets the tab's current category first: the list loads the
 * stored category when it gains focus.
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
