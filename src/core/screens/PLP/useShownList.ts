import { shallowEqual } from 'react-redux';

import type { Tab } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { STATUS } from '@/store/status';

import { isSameList } from './useCategoryList';

/** What the screen shows: the products of its tab's category, or those that a search has found. */
export function useShownList(tab: Tab, cameFrom: RouteParams['CategoryScreen']['cameFrom']) {
  const category = useAppSelector(({ subCategories }) => subCategories[tab]);
  const { status, source, ...list } = useAppSelector(
    ({ PLP }) => ({
      productList: PLP.productList,
      filtersApplied: PLP.filtersApplied,
      page: PLP.page,
      status: PLP.status,
      allItemsFetched: PLP.allItemsFetched,
      totalFiltered: PLP.totalFiltered,
      searchTerm: PLP[tab].searchTerm,
      source: PLP.source,
    }),
    shallowEqual,
  );
  const { searchTerm, productList } = list;
  // A search shows what it has found, whatever category the tab stands in.
  const categoryId = (cameFrom !== 'search' && category.categoryId) || undefined;
  const hasList = !!categoryId || !!searchTerm;
  const awaited = hasList ? undefined : category.awaited;
  // Until this screen has loaded its own, the store may hold the list of another.
  const isOwnList = !awaited && isSameList(source, { tab, categoryId, searchTerm });

  return {
    ...list,
    category,
    categoryId,
    /** There is a category or a search whose products can be asked for. */
    hasList,
    isFetching: status === STATUS.FETCHING,
    isListShown: isOwnList && (status === STATUS.SUCCESS || productList.length > 0),
    hasFailed: awaited ? !!awaited.failure : isOwnList && status === STATUS.ERROR,
  };
}

export type ShownList = ReturnType<typeof useShownList>;
