import type { StackScreenProps } from '@react-navigation/stack';

import { KEYS, MODALS, STACKS } from '@/constants/navigation';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
import { setSearchTerm } from '@/store/PLP';
import { changeCategory } from '@/store/shop/changeCategory';
import { resetItems } from '@/store/wishlist';

import { CategoryHeader } from './CategoryHeader';
import { getParentCategory } from './getParentCategory';
import { SearchButton } from './SearchButton';
import type { ShownList } from './useShownList';

interface ListHeaderProps extends StackScreenProps<RouteParams, 'CategoryScreen'> {
  list: ShownList;
  onTitleLines: (count: number) => void;
  /** Called before the search, subcategory, sort or filter screen opens. */
  onLeave: () => void;
  hideTabBar: () => void;
}

/** The list's header with its buttons: back, search, subcategories, bag, sort and filter. */
export function ListHeader({ navigation, route, list, onTitleLines, onLeave, hideTabBar }: ListHeaderProps) {
  const { tab, cameFrom } = route.params;
  const dispatch = useAppDispatch();
  const { category, categoryId, searchTerm, hasList } = list;
  const { sortBy, ...filters } = list.filtersApplied;
  const isSearch = !!searchTerm || !categoryId;

  const openSearch = () => {
    onLeave();
    // `pop` returns to an older search page below this list, which closes the list. Keep the list open if it can show its
    // category after the search.
    const pop = !category.categoryId;
    navigation.navigate(STACKS.SEARCH_STACK, { screen: KEYS.SEARCH, params: { tab } }, { pop });
  };
  const openSubCategories = () => {
    onLeave();
    navigation.navigate(KEYS.SHOP_SUBCATEGORIES, { tab });
  };
  const refine = (name: 'PLPSortScreen' | 'PLPFilterScreen') => {
    if (!hasList) return;
    hideTabBar();
    onLeave();
    navigation.navigate(name, { tab, cameFrom });
  };

  const goBack = () => {
    if (cameFrom === 'search') {
      // This screen stays open below the search: let it show its category again instead of the search results.
      navigation.setParams({ cameFrom: undefined });
      dispatch(setSearchTerm({ tab, searchTerm: null }));
      openSearch();
      return;
    }
    if (cameFrom === 'link') {
      // Close the list first. Otherwise going back from the home screen would open the list again.
      navigation.popToTop();
      navigation.navigate(STACKS.HOME_STACK, { screen: KEYS.HOME });
      return;
    }
    const parent = cameFrom === 'loyalty' ? undefined : getParentCategory(category);
    if (!parent) {
      navigation.goBack();
      return;
    }
    // The list reloads when its category changes.
    dispatch(changeCategory({ categoryId: parent.id, categoryName: parent.name, tab }));
  };

  return (
    <CategoryHeader
      left={<BackButton navigation={navigation} onPress={goBack} />}
      right={
        <>
          {!isSearch && <SearchButton onPress={openSearch} />}
          <CartButton navigation={navigation} route={route} onPressExtra={() => dispatch(resetItems())} />
        </>
      }
      categoryName={category.categoryName}
      searchTerm={searchTerm}
      onPressTitle={category.subCategories.length > 1 ? openSubCategories : undefined}
      onTitleLines={onTitleLines}
      isSorted={!!sortBy}
      isFiltered={Object.keys(filters).length > 0}
      canRefine={hasList && list.totalFiltered > 0}
      onPressSort={() => refine(MODALS.CATEGORY_SORT_MODAL)}
      onPressFilter={() => refine(MODALS.CATEGORY_FILTER_MODAL)}
    />
  );
}
